/**
 * Every event of the game. Listeners receive its name first; the comments tell in parentheses what follows it,
 * for the events that pass between subsystems.
 */
export enum GameEvent {
  AppEnterBackground,
  AppEnterForeground,
  /** The tables are loaded. */
  LoadingConfigFinish,
  /** The main scene is loaded, but not shown yet. */
  LoadingFinish,
  EnterMain,
  /** (tag, visible, argument of the tag) */
  OnUpdateRed,
  /** The player record was loaded or replaced. */
  LoadUserDataFinish,
  /** (now in ms), once a second */
  OnMainUpdate,
  /** (window) */
  HideUI,
  /** (window), whose node is about to be destroyed */
  CloseUI,
  /** (window, the data it was opened with) */
  ShowUI,
  OnUpdateHead,
  OnUpdateHeadFrame,
  /** ({ oldValue, value: the change, isAdd or flag: 1 for a gain, inAni }) */
  OnUpdateStrength,
  /** ({ inAni, type: 0, oldValue, value: the change, flag: 1 for a gain }) */
  OnUpdateCoin,
  /** ({ inAni, type: 0, oldValue, value: the change, flag: 1 for a gain }) */
  OnUpdateTicket,
  /** ({ inAni, type: 1 }) */
  OnUpdateDiamond,
  /** ({ totalExp: what this level takes, exp: what of it is there, level }) */
  OnUpdateExp,
  /** (new level) */
  OnUpdateLevel,
  /** (ShowEffectParam) */
  OnShowEffect,
  RecorderShareDone,
  /** Nothing sends the events from here to `OnGuideItemDone`; they keep the values of those behind them. */
  EntryNewScene,
  SelPropItem,
  CollectPropItem,
  PreUsePropItem,
  UsePropItem,
  ShowTipEffect,
  SwitchBack,
  ChangeAniState,
  OnGameAniDisable,
  ClickGoods,
  InvalidClickGoods,
  JumpScareFinish,
  LevelEnd,
  CollisionEnter,
  PassWordChange,
  GetBall,
  CloseOptionUI,
  SwitchChat,
  ChatTalkEnd,
  SkipAnim,
  RestoreSceneScale,
  SkipMiniGame,
  ResetMiniGame,
  CatchBall,
  OnGuideItemDone,
  /** ("level_" and the new level) */
  CruxBehaviors,
  ViewChangePos,
  ViewChangeScale,
  /** ({ isShow, pos: who asks }) */
  ChangeGameMaskState,
  ChangeItemState,
  CreateItem,
  RemoveItem,
  SelectItem,
  CreateItemToCache,
  /** (true when the holding queue got its first item, false when it is empty) */
  ChangeMergeCache,
  /** (nothing, or the index of a cell and its view) */
  UpdateMergeInfo,
  UpdateMergeDepot,
  UpdateMergeItem,
  /** (items that go back to the board) */
  DepotPushToMain,
  /** (index of the cell, what the consumer handed on) */
  CousumeItem,
  ChangeItem,
  UpdateMergeAutoDrop,
  TaskItemReady,
  /** (id of the task) */
  TaskFinish,
  /** ({ showMapIds, hideMapIds, nextIds, taskId }) */
  ChangeMapProp,
  /** (path record of the heroine, or a path text and true) */
  NpcMoveChange,
  /** (act of a dialogue, id of a task, 1 or 100) */
  DialogOrTaskStart,
  DialogEnd,
  /** ({ redTag: tag of a finger, isShow }) */
  RefreshRedState,
  RefreshHeadFrameRed,
  ChangeRoleSkin,
  RefreshShopInfo,
  /** (shop type to switch to) */
  RefreshShopInfoIndx,
  RefreshLevelGift,
  RefreshLevelGiftBtn,
  RefreshShareGiftData,
  RefreshInviteFriendData,
  RefreshMergeItemEff,
  RefreshActivityMenu,
  RefreshTaskList,
  UpdateActivityExp,
  /** (index of the chosen task) */
  MoveMapByTask,
  CheckDialogByLevel,
  RefreshNormalScreen,
  OnUpdateSkin,
  MergeTaskRefresh,
  HideProp,
  ActivityCreateItem,
  CreatorBubbleToTest,
  MLAAddExp,
  MLARefreshRaffleCoin,
  payCheck,
  RefreshOwnSkin,
  /** ({ mapIds, groupId }) */
  SelectSkin,
  RefreshAborn,
  OnUpdateWeeklyCard,
  RefreshWeeklyCardRedPoint,
  StopAutoScroll,
  SelectItemFinish,
  refreshMLATaskList,
  RefreshMLATaskprogressBar,
  RefreshAllMLATaskList,
  EnterAppointStorey,
  MLATaskCoolDownFinish,
  LuckyDrawSuc,
  SwitchStorey,
  RefreshIntegral,
  RefreshInviteList,
  RefreshBalloonBtn,
  /** ({ isShow } or nothing) */
  ShowMergeMask,
  LoopShopEnd,
  ResetLoopShopList,
  PayLoopShopSuc,
  LoopShopGetAwardStart,
  LoopShopGetAwardEnd,
  UpgradeOpenFun,
  SevenDayHappyEnd,
  OpenSevenDayHappyNewList,
  TaskFinishCountFresh,
  SevenDayHappyAddExp,
  RefreshSevenDayHappyList,
  RefreshSevenDayHappyBar,
  RefreshScrollList,
  PayGrowthFund,
  OnUpdateSkinTicket,
  SelectSkinSuc,
  PaySkinSuc,
  TowerUpdate,
  LoopPayDrawsCount,
  /** ({ getData }) */
  TowerMoneyPayFinish,
  UnlockPhoto,
  UnlockPhotoDebris,
  RefreshPhotoRedPoint,
  ReceivePhotoReward,
  /** ({ gains, isFlying }) */
  AwardsHeld,
  ExperienceFlies,
  /** An order has been made, or it is known how its payment went. */
  PaymentsChanged,
}
