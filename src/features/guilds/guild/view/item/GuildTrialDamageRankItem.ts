/*
 * Draws one member in the boss damage ranking, with a button to send a reminder. The online state
 * and the number of reminders come as JSON in the entry's `extInfo`, which `extraOf` unpacks.
 * `bossReminderState` turns an entry into the input of `GuildUtil.canRemind`, both for this button
 * and for the dialog that shows the ranking.
 */
import { colour } from '#assets/art/tokens';
import type { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { showRankMedal } from '#kit/cell/showRankMedal';
import { UIHelper } from '#kit/UIHelper';
import { GuildTrialDamageRankItemUI } from '#ui/guild/item/GuildTrialDamageRankItem';
import { GuildConst } from '../../GuildConst';
import { GuildUtil } from '../../GuildUtil';

interface Extra {
  readonly online: boolean;
  readonly offline: number;
  readonly guildBossTips: number;
}

/**
 * The defaults come first, so the parsed fields replace them: `{"guildBossTips":2}` gives 2
 * reminders, with `online` false and `offline` 0. An empty `extInfo` is read as `{}` and leaves
 * all three defaults.
 */
const extraOf = ({ data }: CommonRankVO): Extra => ({
  online: false,
  offline: 0,
  guildBossTips: 0,
  ...JSON.parse(data.extInfo || '{}'),
});

/** Data for `GuildUtil.canRemind`: whether a member may be reminded to attack the guild boss. */
export const bossReminderState = (row: CommonRankVO) => ({
  playerId: row.getPlayerId(),
  isDone: row.getValue() > 0,
  reminders: extraOf(row).guildBossTips,
});

/** List item for a member in the weekly ranking of damage to guild bosses. */
export class GuildTrialDamageRankItem extends GuildTrialDamageRankItemUI {
  show(row: CommonRankVO, remind: () => void): void {
    const damage = row.getValue();
    const { online, offline: offlineTime, guildBossTips } = extraOf(row);
    // Reaching the limit counts as spent: with a limit of 3, the third reminder already grays the
    // button.
    const isSpent = guildBossTips >= GuildConst.GUILD_TIPS_COUNT;
    showRankMedal(this, row.getRank(), damage > 0);
    this.head.setData(row.getPlayerPersonality());
    this.head.leadTo(row.getPlayerId(), row.getServerId());
    this.lbName.text = row.getNickname();
    this.lbPresence.html = GuildUtil.onlineLabel({ online, offlineTime });
    this.lbDamage.text = MathUtil.brief(damage);
    this.lbDamage.color = damage > 0 ? colour.good : colour.bad;
    // The count is replaced by 0, so that used-up reminders don't hide the button. It stays
    // visible but gray, and a tap explains why instead of calling `remind`.
    this.btnTips.visible = GuildUtil.canRemind({ ...bossReminderState(row), reminders: 0 });
    this.btnTips.gray = isSpent;
    this.btnTips.clickHandler = () => (isSpent ? UIHelper.showTips(Language.y120) : remind());
  }
}
