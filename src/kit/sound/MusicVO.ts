import { UserLocalStore } from '#framework/util/UserLocalStore';

const defaultVolume = 0.7;

/**
 * Volume and mute settings of this device for music, sound effects and voices. `isMusic`, `soundEffects` and
 * `voiceEffects` are true if that kind of sound is muted.
 */
export interface MusicVO {
  isMusic: boolean;
  musicNum: number;
  soundEffects: boolean;
  soundEffectsNum: number;
  voiceEffects: boolean;
  voiceEffectsNum: number;
}

/** Loads the sound settings of this device. Missing values get defaults: older clients didn't save all of them. */
export const loadSoundSettings = (): MusicVO => ({
  isMusic: false,
  musicNum: defaultVolume,
  soundEffects: false,
  soundEffectsNum: defaultVolume,
  voiceEffects: false,
  voiceEffectsNum: defaultVolume,
  ...UserLocalStore.getMusic<Partial<MusicVO>>(),
});
