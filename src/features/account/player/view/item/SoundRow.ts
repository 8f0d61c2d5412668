import { clock } from '#engine/Clock';
import { MusicManager } from '#kit/sound/MusicManager';
import { SoundRowUI } from '#ui/player/item/SoundRow';

type Volume = 'musicVolume' | 'musicSoundeffects' | 'musicVoiceEffects';
type Muted = 'mutedMusic' | 'mutedSoundeffectc' | 'mutedVoiceEffectc';

const PERCENT = 100;
/** One sample after the other, not all at once. */
const SAMPLE_MS = 400;

/** One kind of sound: on or off, and how loud. */
export class SoundRow extends SoundRowUI {
  private sampled = 0;

  /** `sample` plays something of its kind, where nothing is to be heard by itself. */
  bind(volume: Volume, muted: Muted, sample?: () => void): void {
    const { slider, boxSwitch } = this;
    const music = MusicManager.ins();
    slider.value = music[volume] * PERCENT;
    this.show(music[muted]);
    slider.on('change', this, () => {
      music[volume] = slider.value / PERCENT;
      // Whoever moves it wants to hear it.
      if (music[muted]) music[muted] = false;
      this.show(false);
      if (!sample || clock.real.now - this.sampled < SAMPLE_MS) return;
      this.sampled = clock.real.now;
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
