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

const DEFAULTS: Readonly<MusicVO> = {
  isMusic: false,
  musicNum: defaultVolume,
  soundEffects: false,
  soundEffectsNum: defaultVolume,
  voiceEffects: false,
  voiceEffectsNum: defaultVolume,
};

/**
 * Loads the sound settings of this device. Missing and damaged values get defaults: older clients didn't save all of
 * them, and an invalid volume would silence the game.
 */
export function loadSoundSettings(): MusicVO {
  const saved = Object.entries(UserLocalStore.getMusic() ?? {});
  const valid = saved.filter(([name, value]) => typeof value === typeof DEFAULTS[name as keyof MusicVO]);
  return { ...DEFAULTS, ...Object.fromEntries(valid) };
}
