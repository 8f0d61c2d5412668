import { KFStallFlagUI } from '#ui/stall/kfItem/KFStallFlag';

/** What marks a stall of the night market: her own team, or rivals. */
export class KFStallFlag extends KFStallFlagUI {
  set dataSource(flag: { readonly text: string; readonly colour: string }) {
    this.lblFlag.text = flag.text;
    this.lblFlag.strokeColor = flag.colour;
  }
}
