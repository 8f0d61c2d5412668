import { getConstantRefNumber } from '#data/ref/constants';
import { BackgroundMusicRefMgr } from '#data/ref/tables/CommonRefs';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { stage } from '#engine/Stage';
import type { SoundChannel, SoundOptions } from '#engine/sound/SoundChannel';
import { soundPlayer } from '#engine/sound/SoundPlayer';
import { BaseManager } from '#framework/BaseManager';
import { host } from '#framework/config/host';
import { Minute, Second } from '#framework/constants';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { loadSoundSettings, type MusicVO } from './MusicVO';

const TAP = '1dianjianniu';
/** Delay before a track is requested again after a network failure. */
const RETRY_DELAY = 8 * Second;
/** Time after which a sound file is freed if the sound hasn't been played again. */
const UNUSED_SOUND_MS = 2 * Minute;

const effectPath = (name: string): string => `sound/${name}.ogg`;
const musicPath = (name: string): string => `sound/${name}.mp3`;
const sameTracks = (a: readonly string[], b: readonly string[]): boolean => keyOf(a) === keyOf(b);
const keyOf = (names: readonly string[]): string => names.join().toLowerCase().split(',').sort().join();

/** Plays background music, sound effects and voices at the volumes that the player has set. */
export class MusicManager extends BaseManager {
  private readonly settings = loadSoundSettings();
  private playlist: readonly string[] = [];
  private lastPlaylist: readonly string[] = [];
  private loops = true;
  private track = 0;
  /** Counts the starts of tracks, so that a track that finishes loading after a newer start isn't played. */
  private trackStartId = 0;
  private earlier: Promise<unknown> = Promise.resolve();
  private music: SoundChannel | null = null;
  private voice: SoundChannel | null = null;
  private readonly startedAt = new Map<string, number>();
  private factor = 1;

  static init(): void {
    const manager = MusicManager.ins();
    manager.save({});
    soundPlayer.init();
    soundPlayer.on('opened', manager, manager.startTrack);
    stage.on('tap', manager, () => manager.playSound(TAP));
    clock.real.loop(Minute, manager, manager.releaseUnused);
  }

  /** Delays music until `load` has finished, so that large music files don't slow down more urgent downloads. */
  comesAfter(load: Promise<unknown>): void {
    this.earlier = load.catch(() => {});
  }

  playMusicById(id: number, loop = true): void {
    this.playMusic(BackgroundMusicRefMgr.it.getBackgroundMusicRefById(id)?.fileName ?? '', loop);
  }

  /**
   * Plays tracks one after the other; `names` are separated by commas. Does nothing if the same tracks are already
   * playing.
   */
  playMusic(names: string, loop = true): void {
    const playlist = names.split(',').filter(Boolean);
    if (playlist.length === 0 || sameTracks(playlist, this.playlist)) return;
    this.lastPlaylist = this.playlist;
    this.begin(playlist, loop);
  }

  /** Stops the current music and resumes the previous tracks. If `goBack` is false, no music plays. */
  stopMusic(goBack = true): void {
    const last = this.lastPlaylist;
    this.lastPlaylist = this.playlist;
    this.begin(goBack ? last : []);
  }

  private begin(playlist: readonly string[], loop = true): void {
    this.playlist = playlist;
    this.loops = loop;
    this.track = 0;
    this.startTrack();
  }

  private startTrack(): void {
    const turn = ++this.trackStartId;
    clock.real.clear(this, this.startTrack);
    this.music?.stop();
    this.music = null;
    const name = this.playlist[this.track];
    if (!name || this.settings.isMusic) return;
    void this.earlier.then(() => loader.idle()).then(() => this.playTrack(musicPath(name), turn));
  }

  private playTrack(path: string, turn: number): void {
    if (turn !== this.trackStartId) return;
    this.music = this.start(path, {
      volume: this.settings.musicNum * this.factor,
      loop: this.loops && this.playlist.length === 1,
      done: (wasHeard) => {
        if (wasHeard) this.nextTrack();
        else if (loader.isLost(path)) clock.real.once(RETRY_DELAY, this, this.startTrack);
      },
    });
  }

  private nextTrack(): void {
    this.track++;
    if (this.loops) this.track %= this.playlist.length;
    if (this.track >= this.playlist.length) return;
    clock.real.once(getConstantRefNumber('bgmPlayInterval') * Second || 1, this, this.startTrack);
  }

  /**
   * Plays a sound effect. Plays nothing and returns null if effects are muted or the game runs in the mini-game host.
   */
  playSound(name: string, loop = false, done?: SoundOptions['done']): SoundChannel | null {
    return name ? this.playFile(effectPath(name), 1, { loop, done }) : null;
  }

  /** Plays a sound effect by the path of its file. `loudness` is a factor; 1 is the volume of other effects. */
  playFile(path: string, loudness = 1, options: SoundOptions = {}): SoundChannel | null {
    const { soundEffects, soundEffectsNum } = this.settings;
    if (soundEffects || host.isMiniGame) return null;
    return this.start(path, { ...options, volume: soundEffectsNum * loudness });
  }

  /** Plays a spoken line and stops the previous one. */
  playVoice(name: string): void {
    const { voiceEffects, voiceEffectsNum: volume } = this.settings;
    if (!name || voiceEffects) return;
    this.voice?.stop();
    this.voice = this.start(effectPath(name), { volume });
  }

  stopSound(name: string): void {
    if (name) soundPlayer.stop(effectPath(name));
  }

  private start(path: string, options: SoundOptions): SoundChannel | null {
    this.startedAt.set(path, clock.real.now);
    return soundPlayer.play(path, options);
  }

  /** Frees sounds that weren't used lately. The loader keeps those that are still playing. */
  private releaseUnused(): void {
    for (const [path, time] of this.startedAt) {
      if (clock.real.now - time <= UNUSED_SOUND_MS) continue;
      loader.clear(path);
      if (!loader.get(path)) this.startedAt.delete(path);
    }
  }

  /** Stops all sounds when the player logs out. */
  dispose(): void {
    soundPlayer.stop();
    this.lastPlaylist = [];
    this.begin([]);
  }

  get musicVolume(): number {
    return this.settings.musicNum;
  }
  set musicVolume(musicNum: number) {
    this.save({ musicNum });
    this.adjust();
  }

  /** Temporary volume of the music, as a share of the player's setting. */
  set musicFactor(factor: number) {
    this.factor = factor;
    this.adjust();
  }

  private adjust(): void {
    if (this.music) this.music.volume = this.settings.musicNum * this.factor;
  }

  /** Whether the background music is muted. Unmuting restarts the current track from its beginning. */
  get mutedMusic(): boolean {
    return this.settings.isMusic;
  }
  set mutedMusic(isMusic: boolean) {
    this.save({ isMusic });
    this.startTrack();
  }

  get musicSoundeffects(): number {
    return this.settings.soundEffectsNum;
  }
  set musicSoundeffects(soundEffectsNum: number) {
    this.save({ soundEffectsNum });
  }

  get mutedSoundeffectc(): boolean {
    return this.settings.soundEffects;
  }
  set mutedSoundeffectc(soundEffects: boolean) {
    this.save({ soundEffects });
  }

  get musicVoiceEffects(): number {
    return this.settings.voiceEffectsNum;
  }
  set musicVoiceEffects(voiceEffectsNum: number) {
    this.save({ voiceEffectsNum });
  }

  get mutedVoiceEffectc(): boolean {
    return this.settings.voiceEffects;
  }
  set mutedVoiceEffectc(voiceEffects: boolean) {
    this.save({ voiceEffects });
  }

  private save(changed: Partial<MusicVO>): void {
    Object.assign(this.settings, changed);
    UserLocalStore.saveMusic(this.settings);
  }
}
