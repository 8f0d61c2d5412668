import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { TempleItemUI } from '#ui/temple/TempleItem';
import { type GodRef, TempleRefMgr } from '../TempleRefMgr';

const LOCKED = { plate: 'ui/temple/wlcs_tilte_01.png', colour: '#838282' };

/** Label with the name, stage and level of a god. */
export class TempleItem extends TempleItemUI {
  update({ refId, name }: GodRef, isUnlocked: boolean, stage: number, level: number): void {
    const row = isUnlocked ? TempleRefMgr.it.getStageRef(refId, stage) : undefined;
    const colour = row ? `#${row.colour}` : LOCKED.colour;
    this.imgTitle.skin = row ? PathUtil.getTemple(row.title) : LOCKED.plate;
    this.lblName.text = (row?.name ?? Language.w181) + name;
    this.lblName.color = colour;
    this.lblLv.text = row ? level : '';
    this.lblLv.strokeColor = colour;
  }
}
