import { UserLocalStore } from '#framework/util/UserLocalStore';

const defaultVolume = 0.7;

/** What the player set on this device. The three switches are on when that kind of sound is silent. */
export interface MusicVO {
  isMusic: boolean;
  musicNum: number;
  soundEffects: boolean;
  soundEffectsNum: number;
  voiceEffects: boolean;
  voiceEffectsNum: number;
}

/** A record of an older client lacks some of it. */
export const storedSettings = (): MusicVO => ({
  isMusic: false,
  musicNum: defaultVolume,
  soundEffects: false,
  soundEffectsNum: defaultVolume,
  voiceEffects: false,
  voiceEffectsNum: defaultVolume,
  ...UserLocalStore.getMusic<Partial<MusicVO>>(),
});
