import { clock } from '#engine/Clock';
import { MusicManager } from '#kit/sound/MusicManager';
import { SoundRowUI } from '#ui/player/item/SoundRow';

type Volume = 'musicVolume' | 'musicSoundeffects' | 'musicVoiceEffects';
type Muted = 'mutedMusic' | 'mutedSoundeffectc' | 'mutedVoiceEffectc';

const PERCENT = 100;
/** Minimum time in milliseconds between two sample sounds while the player moves the volume slider. */
const SAMPLE_MS = 400;

/** Volume slider and mute switch for music, effects or voices. */
export class SoundRow extends SoundRowUI {
  private lastSampleTime = 0;

  /**
   * Connects the controls to a volume setting. `sample` plays an example sound when the volume changes; music needs
   * none, since it is always playing.
   */
  bind(volume: Volume, muted: Muted, sample?: () => void): void {
    const { slider, boxSwitch } = this;
    const music = MusicManager.ins();
    slider.value = music[volume] * PERCENT;
    this.show(music[muted]);
    slider.on('change', this, () => {
      music[volume] = slider.value / PERCENT;
      // Unmute the sound, so that the player hears the new volume.
      if (music[muted]) music[muted] = false;
      this.show(false);
      if (!sample || clock.real.now - this.lastSampleTime < SAMPLE_MS) return;
      this.lastSampleTime = clock.real.now;
      sample();
    });
    boxSwitch.clickHandler = () => {
      music[muted] = !music[muted];
      this.show(music[muted]);
    };
  }

  private show(isMuted: boolean): void {
    this.bar.value = this.slider.value / PERCENT;
    this.boxVolume.alpha = isMuted ? 0.5 : 1;
    this.check.selected = !isMuted;
  }
}
