/*
 * Draws one guild boss according to `bossState`: a boss not yet reached shows a substitute text
 * and a lock instead of its name and head. The selection frame is set separately through
 * `selected`.
 */
import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { GuildBossItemUI } from '#ui/guild/item/GuildBossItem';
import { guildCtrlFn } from '../../badges';
import type { GuildBossRef } from '../../GuildRefs';
import { bossEnemy, bossState } from '../../trial';

/** Boss in the list of `GuildDungeonView`. Locked until the bosses before it are defeated. */
export class GuildBossItem extends GuildBossItemUI {
  set dataSource(row: GuildBossRef) {
    const enemy = bossEnemy(row);
    const { isReached, isDead } = bossState(row);
    this.lblZJ.text = isReached ? row.name : Language.p703;
    this.imgHead.visible = isReached;
    // The skin is cleared if no enemy is found, so that a reused cell doesn't keep the head of
    // another boss.
    this.imgHead.skin = enemy ? PathUtil.getPaintingHeadBg(enemy) : '';
    this.imgLock.visible = !isReached;
    this.imgPass.visible = isDead;
    // Each boss has its own red point node: `refId` 3 gives `dunBossRef3` under `TRIAL`.
    RPMgr.setNode(this, guildCtrlFn.path('TRIAL', `dunBossRef${row.refId}`));
  }

  set selected(on: boolean) {
    this.imgSel.skin = `ui/kit/${on ? 'cardOn' : 'card'}.png`;
  }
}
