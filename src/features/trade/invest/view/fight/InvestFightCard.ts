import { colour, qualityNameColours } from '#assets/art/tokens';
import type { Animation } from '#engine/ani/Animation';
import { tween } from '#engine/Tween';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { DisplayUtils } from '#kit/effect/DisplayUtils';
import type { CmdInvestTeamTalentVO } from '#protocol/net';
import { InvestFightCardUI } from '#ui/invest/fight/InvestFightCard';
import { partnerWithLevel } from '../members';

const [SMALL, MOVE_MS] = [0.8, 300];
/** Y positions of the partners' cards on each side: the active card, the cards beside it, and all others. */
const CARD_Y = { attack: [-40, 44, 64], defence: [40, 20, 0] } as const;

/** Card of a partner in the replay of a battle. */
export class InvestFightCard extends InvestFightCardUI {
  index = 0;
  /** Animation around the active card. */
  private light: Animation | null = null;

  set dataSource(member: CmdInvestTeamTalentVO) {
    const partner = partnerWithLevel(member.talentId);
    this.imgCharacter.skin = PathUtil.getPaintingCardBase(member.talentId);
    this.lblName.text = partner?.name ?? '';
    this.lblName.color = qualityNameColours[(partner?.quality ?? 1) - 1] ?? colour.cream;
    this.lblOperate.text = MathUtil.brief(longToNumber(member.operate));
  }

  /** Highlights the active card and greys out those that have fought. */
  setState(active: number, isAttack: boolean): void {
    const isActive = this.index === active;
    const [own, near, far] = CARD_Y[isAttack ? 'attack' : 'defence'];
    const y = isActive ? own : Math.abs(this.index - active) === 1 ? near : far;
    const scale = isActive ? 1 : SMALL;
    this.imgQualityBg.gray = this.index < active;
    this.imgQualityBg.skin = `ui/kit/${isActive ? 'cardOn' : 'card'}.png`;
    this.imgMark.visible = isActive;
    if (isActive) this.light ??= DisplayUtils.playAni('ani/fight/select.ani', this.boxEffect, true);
    else {
      this.light?.destroy();
      this.light = null;
    }
    tween(this, { y, scaleX: scale, scaleY: scale }, MOVE_MS, { replace: true });
  }
}
