import { StorySwitchUI } from '#ui/frame/storySwitch';

/** Lit and unlit, with the colours of its words. */
const LOOKS = {
  on: ['ui/common/com_btn_circular_02.png', '#946348', '#fffbc0'],
  off: ['ui/common/com_btn_circular_05.png', '#ffffff', '#d58095'],
} as const;

/** Something of the story that is switched on and off: walking or playing by itself, and how fast. */
export class StorySwitch extends StorySwitchUI {
  /** With a picture, or a text in its place. */
  show(isOn: boolean, icon: string, text = ''): void {
    const [circle, colour, outline] = LOOKS[isOn ? 'on' : 'off'];
    this.imgCircle.skin = circle;
    this.imgIcon.skin = icon;
    this.lbIcon.text = text;
    for (const label of [this.lbLabel, this.lbIcon]) {
      label.color = colour;
      label.strokeColor = outline;
    }
  }
}
