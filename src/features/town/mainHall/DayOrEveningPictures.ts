import { clock } from '#engine/Clock';
import { Script } from '#engine/Script';
import { tween } from '#engine/Tween';
import { Image } from '#engine/ui/Image';
import { Minute } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';

const DUSK = 18;
const DAWN = 6;
const CHANGE_MS = 6000;

/** Shows street and city map pictures in a day version or, in the evening, with lit windows. */
export class DayOrEveningPictures extends Script {
  private isDark = isDark();
  private readonly pictures = new Map<Image, string>();
  private sun: Image | null = null;

  override onEnable(): void {
    clock.loop(Minute, this, this.updateLight);
    this.updateLight();
  }
  override onDisable(): void {
    clock.clear(this, this.updateLight);
  }

  /** Shows the day or evening version of a picture, and replaces it at dusk and dawn. */
  show(picture: Image, path: string): void {
    this.pictures.set(picture, path);
    picture.skin = this.pathNow(path);
  }

  /** Shows sunbeams by day and hides them in the evening. */
  shine(sun: Image): void {
    this.sun = sun;
    sun.alpha = this.isDark ? 0 : 1;
    sun.visible = !this.isDark;
  }

  private pathNow(path: string): string {
    return this.isDark ? BigResPathUtils.getEvening(path) : path;
  }

  private updateLight(): void {
    if (this.isDark === isDark() || !this.owner.visible) return;
    this.isDark = !this.isDark;
    for (const [picture, path] of this.pictures) crossfade(picture, this.pathNow(path));
    if (this.sun) this.fade(this.sun);
  }

  /** Fades the sunbeams in or out. Hides them after fading out, so that they aren't drawn. */
  private fade(sun: Image): void {
    const { isDark } = this;
    sun.visible = true;
    const done = (): void => {
      sun.visible = !isDark;
    };
    tween(sun, { alpha: isDark ? 0 : 1 }, CHANGE_MS, { done });
  }
}

/** Crossfades to a new picture: a copy of the old one lies on top and fades out. */
function crossfade(picture: Image, path: string): void {
  const last = picture.addChild(new Image()).size(picture.width, picture.height);
  last.mouseEnabled = false;
  last.skin = picture.skin;
  picture.once('loaded', last, () => tween(last, { alpha: 0 }, CHANGE_MS, { done: () => last.destroy() }));
  picture.skin = path;
}

function isDark(): boolean {
  const hour = TimerUtils.serverDate().getUTCHours();
  return hour >= DUSK || hour < DAWN;
}

/** Path of a street picture's day or evening version, depending on the server time. */
export const dayOrEveningPath = (path: string): string => (isDark() ? BigResPathUtils.getEvening(path) : path);
