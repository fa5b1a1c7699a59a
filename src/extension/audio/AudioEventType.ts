/** Events of the audio manager and of its players. They carry no values. */
export enum AudioEventType {
  BgmEnableUpdate = 0,
  SoundEnableupdate = 1,
  BgmVolumeUpdate = 2,
  VoiceVolumeUpdate = 3,
  SoundVolumeUpdate = 4,
  Start = 5,
  /** A sound that doesn't loop has ended. */
  Finished = 6,
  LoadComplete = 7,
  LoadFailed = 8,
  /** Asks for a short vibration of the device. */
  VibrateShort = 9,
}
