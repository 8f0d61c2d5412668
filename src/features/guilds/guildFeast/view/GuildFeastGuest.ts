import { Animation } from '#engine/ani/Animation';
import type { Markup } from '#engine/text/markup';
import { pushView } from '#kit/view/tap';
import { GuildFeastGuestUI } from '#ui/guildFeast/GuildFeastGuest';

/** Picture numbers of the female passers-by in the main city. Guests of the feast use the same pictures. */
const FEMALE_SKINS = [1, 2, 3, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15];
const FEET = { x: 36, y: 104 };
const SIZE = 1.5;
const STEP_MS = 620;
const SPEAK_MS = 5000;
const OWN = '#ffe08a';
const HEAD = -44;
const BUBBLE_RIM = 44;
const OVERHEAD = { y: -48, x: -24, width: 120 };

/** Figure of a guest in the feast's hall, with a name and a speech bubble. */
export class GuildFeastGuest extends GuildFeastGuestUI {
  constructor(playerId: number, name: string, isPlayer: boolean) {
    super();
    const skin = `zc_${`${FEMALE_SKINS[playerId % FEMALE_SKINS.length]}`.padStart(2, '0')}`;
    const figure = this.boxFigure.addChild(new Animation());
    figure.pos(-FEET.x * SIZE, -FEET.y * SIZE).scale(SIZE);
    figure.images = [0, 1].map((i) => `effect/mainLittlePeople/${skin}/${skin}-idle_${i}.png`);
    figure.interval = STEP_MS + (playerId % 7) * 60;
    figure.play(0, true);
    this.lblName.text = name;
    if (isPlayer) this.lblName.color = OWN;
    else this.on('click', this, () => pushView(this, 'OtherPlayerDescDialog', [playerId, 0]));
  }

  /** Moves the name above the guest's head, so that it doesn't overlap the names of the guests on both sides. */
  nameOverhead(): void {
    Object.assign(this.lblName, OVERHEAD);
  }

  /** Shows a speech bubble above the head for a few seconds. */
  say(words: Markup): void {
    const { imgWords, lblWords } = this;
    lblWords.html = words;
    imgWords.height = lblWords.height + BUBBLE_RIM;
    imgWords.y = HEAD - imgWords.height;
    imgWords.visible = true;
    this.timer(SPEAK_MS, this.hideBubble);
  }

  private readonly hideBubble = (): void => {
    this.imgWords.visible = false;
  };
}
