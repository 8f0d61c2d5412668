import { KFStallFlagUI } from '#ui/stall/kfItem/KFStallFlag';

/** Flag on a night market stall: the player has a team there, or the number of rivals. */
export class KFStallFlag extends KFStallFlagUI {
  set dataSource(flag: { readonly text: string; readonly colour: string }) {
    this.lblFlag.text = flag.text;
    this.lblFlag.strokeColor = flag.colour;
  }
}
