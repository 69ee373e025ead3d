import { createMp3Encoder } from 'wasm-media-encoders'

const sampleRate = 32000
const samplesInFrame = 1152
/** Samples of silence that the encoder puts before the sound. */
const encoderDelay = 576
/** Kilobits per second, by the first four bits of a frame's third byte. */
const bitrates = [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320]

/**
 * Packs one or two channels of 32 kHz as MP3; `quality` goes from 0, the best, to 9. A first frame without
 * sound tells the decoder what the encoder added at both ends, so that it unpacks just the samples that went in.
 */
export async function encodeMp3(channels: Float32Array[], quality: number): Promise<Buffer> {
  const encoder = await createMp3Encoder()
  const count = channels.length === 1 ? 1 : 2
  encoder.configure({ channels: count, sampleRate, outputSampleRate: sampleRate, vbrQuality: quality })
  // The encoder reuses its memory for each result, so each must be copied.
  const sound = Buffer.concat([Buffer.from(encoder.encode(channels)), Buffer.from(encoder.finalize())])

  const frames = countFrames(sound)
  const padding = frames * samplesInFrame - encoderDelay - channels[0].length
  const bitrate = bitrates.indexOf(64)
  const first = Buffer.alloc(frameLength(bitrate))
  sound.copy(first, 0, 0, 4)
  first[2] = (bitrate << 4) | (sound[2] & 0b1100)
  const info = count === 1 ? 21 : 36
  first.write('Xing', info)
  first.writeUInt32BE(0b11, info + 4)
  first.writeUInt32BE(frames, info + 8)
  first.writeUInt32BE(first.length + sound.length, info + 12)
  first.write('LAME', info + 16)
  first.writeUIntBE(encoderDelay * 4096 + padding, info + 37, 3)
  return Buffer.concat([first, sound])
}

function countFrames(mp3: Buffer): number {
  let frames = 0
  for (let at = 0; at < mp3.length; at += frameLength(mp3[at + 2] >> 4)) frames++
  return frames
}

function frameLength(bitrate: number): number {
  return (samplesInFrame / 8) * ((bitrates[bitrate] * 1000) / sampleRate)
}
