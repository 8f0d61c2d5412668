import { colour } from '#assets/art/tokens';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { UIHelper } from '#kit/UIHelper';
import { GuildTrialDamageRankItemUI } from '#ui/guild/item/GuildTrialDamageRankItem';
import type { CommonRankVO } from '../../../rank/CommonRankVO';
import { GuildConst } from '../../GuildConst';
import { GuildUtil } from '../../GuildUtil';

interface Extra {
  readonly online: boolean;
  readonly offline: number;
  readonly guildBossTips: number;
}

const extraOf = ({ data }: CommonRankVO): Extra => ({
  online: false,
  offline: 0,
  guildBossTips: 0,
  ...JSON.parse(data.extInfo || '{}'),
});

/** Whether somebody can be asked to do her part on stage. */
export const remindedOf = (row: CommonRankVO) => ({
  playerId: row.getPlayerId(),
  isDone: row.getValue() > 0,
  reminders: extraOf(row).guildBossTips,
});

const MEDALS = 3;

/** What a member did on stage. */
export class GuildTrialDamageRankItem extends GuildTrialDamageRankItemUI {
  override $varName = 'GuildTrialDamageRankItem';

  show(row: CommonRankVO, remind: () => void): void {
    const [place, damage] = [row.getRank(), row.getValue()];
    const hasMedal = place <= MEDALS && damage > 0;
    const { online, offline: offlineTime, guildBossTips } = extraOf(row);
    const isSpent = guildBossTips >= GuildConst.GUILD_TIPS_COUNT;
    this.imgPlace.skin = `ui/kit/${hasMedal ? 'icon/medal' : 'medal'}.png`;
    this.lbPlace.text = place;
    this.lbPlace.role = hasMedal ? 'count' : 'figure';
    this.head.setData(row.getPlayerPersonality());
    this.head.leadTo(row.getPlayerId(), row.getServerId());
    this.lbName.text = row.getNickname();
    this.lbPresence.html = GuildUtil.onlineLabel({ online, offlineTime });
    this.lbDamage.text = MathUtil.brief(damage);
    this.lbDamage.color = damage > 0 ? colour.good : colour.bad;
    this.btnTips.visible = GuildUtil.canRemind({ ...remindedOf(row), reminders: 0 });
    this.btnTips.gray = isSpent;
    this.btnTips.clickHandler = () => (isSpent ? UIHelper.showTips(Language.y120) : remind());
  }
}
