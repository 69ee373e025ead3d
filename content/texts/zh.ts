/** The blanks at the ends and between the letters belong to the texts. */
export const phrases = {
  common: {
    confirm: '确 定',
    cancel: '取 消',
    close: '关闭',
    conn_err: '连接服务器错误! ',
    conn_unstable: '网络不稳定 ',
    conn_overtime: '网络超时，请重试 ',
    notSupport: '当前平台不支持该功能',
    diamondNotEnough: '钻石不足',
    minute: '分钟',
    shareFail: '分享失败,请再次尝试',
    shareSuccess: '分享成功,获得奖励',
    dataTips: '小提示：清除游戏缓存会丢失存档',
    adSucc: '看视频成功，获得奖励',
    adFail: '看视频失败，无法获得奖励',
  },
  test: {
    warnTip: '清除游戏缓存会丢失存档，请谨慎操作',
    clear: '存档已清除',
    TTAdErrorTip: '视频加载失败，请稍后再试',
    confirmTip3: '请先阅读并同意游戏相关协议',
  },
}
