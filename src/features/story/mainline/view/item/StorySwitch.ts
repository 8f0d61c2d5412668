import { StorySwitchUI } from '#ui/frame/storySwitch';

/** Background picture, text colour and outline colour of the button when switched on and off. */
const LOOKS = {
  on: ['ui/common/com_btn_circular_02.png', '#946348', '#fffbc0'],
  off: ['ui/common/com_btn_circular_05.png', '#ffffff', '#d58095'],
} as const;

/** Round toggle button on the story map, for auto-walk, auto-play and speed. */
export class StorySwitch extends StorySwitchUI {
  /** Shows a picture, or `text` if `icon` is empty. */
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
