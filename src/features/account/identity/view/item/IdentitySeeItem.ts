import { GlobalData } from '#data/player/GlobalData';
import { GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import type { PlayerLevelRef } from '#data/ref/tables/PlayerRefs';
import type { Label } from '#engine/ui/Label';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { IdentitySeeItemUI } from '#ui/identity/item/IdentitySeeItem';

/** Row of the level overview: maximum partner level, maximum number of workers and unlocked game features. */
export class IdentitySeeItem extends IdentitySeeItemUI {
  constructor() {
    super();
    const { listOpen } = this;
    listOpen.renderHandler = (cell: { lbName: Label }, index: number) => {
      cell.lbName.text = GetAwayRefMgr.it.getGetAwayRefById(listOpen.array[index])?.name ?? '';
    };
    listOpen.tapHandler = (way, _cell, _index, tap) => GetWayMgr.it.pushMediatorOfIdWithoutArgs(way, tap);
  }

  set dataSource(row: PlayerLevelRef) {
    const isMine = row.level === GlobalData.player.level;
    this.boxmine.visible = isMine;
    this.viewHead.setData(GlobalData.player.personality);
    this.lbLv.text = `Lv.${row.level}`;
    this.lbLv.y = isMine ? 48 : 0;
    this.listAttr.array = [
      [Language.p125 + Language.gm00, row.maxTalentLevel],
      [Language.p124 + Language.gm00, row.maxWorkerNum],
    ];
    this.boxOpen.visible = row.obtainMethod.length > 0;
    this.listOpen.array = row.obtainMethod;
  }
}
