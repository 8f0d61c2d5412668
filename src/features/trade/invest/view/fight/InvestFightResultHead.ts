import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { InvestFightResultHeadUI } from '#ui/invest/fight/InvestFightResultHead';
import type { InvestFightPlayerVO } from '../../InvestFightUtils';

/** Result of a battle for one side: its strength and the money left. */
export class InvestFightResultHead extends InvestFightResultHeadUI {
  setResultHead({ playInfo, atk, isAtk, hpBefore, hpAfter }: InvestFightPlayerVO, hasWon: boolean): void {
    this.lblName.text = `[S${playInfo?.serverId ?? 0}] ${playInfo?.playerName ?? ''}`;
    this.lblGuild.text = `${Language.p48}: ${playInfo?.guildName ?? ''}`;
    this.lblAtk.text = `${Language.p404}: ${MathUtil.brief(atk)}`;
    this.head.setDataById(playInfo?.avatar ?? 0, playInfo?.avatarFrame ?? 0);
    this.imgResult.skin = `ui/arena/arena_img_${hasWon ? 'win' : 'defeat'}.png`;
    this.imgCard.skin = `ui/kit/${hasWon ? 'cardOn' : 'card'}.png`;
    this.head.gray = !hasWon;
    this.hp.setInvestFightHp(isAtk, hpAfter, hpBefore);
    this.hp.lblHpText = `${MathUtil.brief(hpAfter)}/${MathUtil.brief(hpBefore)}`;
  }
}
