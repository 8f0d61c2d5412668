import { GlobalData } from '#data/player/GlobalData';
import { GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import type { PlayerLevelRef } from '#data/ref/tables/PlayerRefs';
import { Language } from '#framework/Language';
import { IdentitySeeItemUI } from '#ui/identity/item/IdentitySeeItem';

/** What a level brings. */
export class IdentitySeeItem extends IdentitySeeItemUI {
  override $varName = 'IdentitySeeItem';

  set dataSource(row: PlayerLevelRef | undefined) {
    if (!row) return;
    const opened = row.obtainMethod.flatMap((id) => GetAwayRefMgr.it.getGetAwayRefById(id)?.name ?? []);
    this.boxmine.visible = row.level === GlobalData.player.level;
    this.lbLv.text = `Lv.${row.level}`;
    this.listAttr.array = [
      [Language.p125 + Language.gm00, row.maxTalentLevel],
      [Language.p124 + Language.gm00, row.maxWorkerNum],
    ];
    this.lbOpenTip.text = opened.length > 0 ? `${Language.newFunctions}${Language.gm00}${opened.join('、')}` : '';
  }
}
