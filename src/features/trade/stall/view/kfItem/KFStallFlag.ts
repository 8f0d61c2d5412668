import { KFStallFlagUI } from '#ui/stall/kfItem/KFStallFlag';

/** Flag on a night market stall. Shows that the player has a team there, or how many rivals hold a place. */
export class KFStallFlag extends KFStallFlagUI {
  set dataSource(flag: { readonly text: string; readonly colour: string }) {
    this.lblFlag.text = flag.text;
    this.lblFlag.strokeColor = flag.colour;
  }
}
