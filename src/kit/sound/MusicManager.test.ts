import { beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { stage } from '#engine/Stage';
import { FakeSoundOutput } from '#engine/sound/fixture';
import { soundPlayer } from '#engine/sound/SoundPlayer';
import { resetSingleton } from '#framework/singleton';
import { MusicManager } from './MusicManager';
import { playSoundByCount } from './playSoundByCount';

vi.mock('#data/ref/constants', () => ({ getConstantRefNumber: () => 5 }));

const files = ['sound/a.mp3', 'sound/b.mp3', 'sound/gong.ogg', 'sound/only.mp3', 'sound/1dianjianniu.ogg'];

let sound: FakeSoundOutput;
let stored: string | null;

/** Creates a new manager, as after a page reload. Sound is blocked until the first touch. */
function start(): MusicManager {
  resetSingleton(MusicManager);
  clock.real.clearAll(MusicManager.ins());
  stage.offAll('tap');
  soundPlayer.offAll();
  Object.assign(soundPlayer, { context: null });
  MusicManager.init();
  return MusicManager.ins();
}

const heard = async (): Promise<string[]> => {
  await new Promise(setImmediate);
  await loader.idle();
  return sound.heard;
};

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  stored = null;
  vi.stubGlobal('localStorage', {
    getItem: () => stored,
    setItem: (_: string, value: string) => {
      stored = value;
    },
  });
  soundPlayer.stop();
  for (const path of loader.paths) loader.clear(path);
  sound = new FakeSoundOutput(files);
});

describe('music', () => {
  it('starts music after the first touch', async () => {
    const manager = start();
    manager.playMusic('a');
    expect(await heard()).toEqual([]);
    sound.touch();
    expect(await heard()).toEqual(['sound/a.mp3…']);
  });

  it('repeats a list of music tracks with pauses in between', async () => {
    const manager = start();
    sound.touch();
    manager.playMusic('a,b');
    manager.playMusic('B,a');
    const order = [];
    for (let i = 0; i < 3; i++) {
      order.push(...(await heard()));
      sound.end();
      clock.step(4900);
      order.push(...(await heard()));
      clock.step(100);
    }
    expect(order).toEqual(['sound/a.mp3', 'sound/b.mp3', 'sound/a.mp3']);
  });

  it('resumes the previous music when the current music is stopped', async () => {
    const manager = start();
    sound.touch();
    manager.playMusic('a');
    manager.playMusic('b');
    manager.stopMusic();
    expect(await heard()).toEqual(['sound/a.mp3…']);
    manager.stopMusic(false);
    expect(await heard()).toEqual([]);
    manager.playMusic('a');
    expect(await heard()).toEqual(['sound/a.mp3…']);
    manager.dispose();
    expect(await heard()).toEqual([]);
  });
});

describe('sound settings', () => {
  it('restores saved sound settings after a reload, with defaults for missing and damaged ones', async () => {
    stored = JSON.stringify({ isMusic: true, musicNum: 0.2, voiceEffectsNum: null });
    const manager = start();
    sound.touch();
    manager.playMusic('a');
    expect(await heard()).toEqual([]);
    manager.mutedMusic = false;
    expect(await heard()).toEqual(['sound/a.mp3…']);
    expect(JSON.parse(stored!)).toMatchObject({
      isMusic: false,
      musicNum: 0.2,
      soundEffects: false,
      voiceEffectsNum: 0.7,
    });
  });
});

describe('sound effects', () => {
  it('plays sound effects, including one for each tap, unless effects are muted', async () => {
    const manager = start();
    sound.touch();
    stage.pointer('down', 5, 5);
    stage.pointer('up', 5, 5);
    manager.playSound('only');
    manager.playSound('missing');
    expect(await heard()).toEqual(['sound/1dianjianniu.ogg', 'sound/only.mp3']);
    manager.mutedSoundeffectc = true;
    expect(manager.playSound('gong')).toBeNull();
  });

  it.each([
    ['gong', 2, ['sound/gong.ogg'], ['sound/gong.ogg'], []],
    ['gong', 0, ['sound/gong.ogg…'], ['sound/gong.ogg…'], ['sound/gong.ogg…']],
    ['missing', 2, [], [], []],
  ])('repeats the sound effect "%s" %i times (0: endlessly)', async (name, times, ...rounds) => {
    start();
    sound.touch();
    const ended = vi.fn();
    playSoundByCount(name, times, ended);
    for (const round of rounds) {
      expect(await heard()).toEqual(round);
      if (times > 0) sound.end();
    }
    expect(ended).toHaveBeenCalledTimes(times > 0 ? 1 : 0);
  });

  it('frees unused sounds after some minutes, but not music that is still playing', async () => {
    const manager = start();
    sound.touch();
    manager.playMusic('a');
    await heard();
    manager.playSound('gong');
    await heard();
    sound.end();
    manager.playMusic('b');
    await heard();
    for (let minute = 0; minute < 4; minute++) clock.step(60_000);
    expect(loader.paths).toEqual(['sound/b.mp3']);
  });
});
