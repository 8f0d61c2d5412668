import { ItemUtils } from '#data/item/ItemUtils';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { type RankPrize, showRankRewards } from '#kit/view/bindRankPage';
import { bindTabs } from '#kit/view/bindTabs';
import { pushView } from '#kit/view/tap';
import { CmdMemberType } from '#protocol/net';
import { FeastRankRewardUI } from '#ui/feast/FeastRankReward';
import { RPFeastCtrl } from '../badges';
import { FeastProxy } from '../FeastProxy';
import { withRankRanges } from '../FeastRules';
import { FeastPage } from './FeastPage';
import { FEAST_RANKINGS, type FeastRankingKind, feastRankingKinds, ownFeastRankText } from './kinds';

/** Rewards by rank, for players and for guilds. */
export class FeastRankReward extends view(FeastRankRewardUI, eOpenRefId.Feast, FeastPage) {
  private kind: FeastRankingKind = 'self';

  protected override begin(): void {
    const { btnRank, tab } = this.ui;
    bindTabs(tab, feastRankingKinds, {
      label: (kind) => FEAST_RANKINGS[kind].label(),
      badge: (kind) => RPFeastCtrl.path('event', 'rankReward', kind),
      select: (kind) => {
        this.kind = kind;
        this.updateUI();
        void FEAST_RANKINGS[kind].load();
      },
    });
    btnRank.clickHandler = () => {
      pushView(btnRank, 'FeastRank');
      this.destroy();
    };
  }

  protected override updateUI(): void {
    const { lbRank, list } = this.ui;
    const { own, take } = FEAST_RANKINGS[this.kind];
    const { rank = 0, reward = false } = own() ?? {};
    lbRank.text = ownFeastRankText(own());
    showRankRewards(list, {
      bands: this.kind === 'self' ? playerPrizes() : guildPrizes(),
      own: Math.max(0, rank),
      state: reward ? 'done' : FeastProxy.re.getRewardTime() > 0 ? 'ready' : 'open',
      take,
    });
  }
}

const playerPrizes = (): RankPrize[] =>
  withRankRanges(FeastProxy.re.getFeastReward()).map(({ name, places, reward, title }) => ({
    name,
    places,
    rewards: ItemUtils.design2itemList([title, reward].filter(Boolean).join(',')),
  }));

/**
 * Rewards by the guild's rank. Presidents and members get different rewards. Only the role in the ranked guild counts:
 * if the player has changed guilds since, being president of the new guild brings nothing.
 */
function guildPrizes(): RankPrize[] {
  const { guildInfoData, powerType } = GuildProxy.re;
  const { rank = 0, rankInfos = [] } = FeastProxy.re.getGuildRanks() ?? {};
  const name = guildInfoData?.baseInfo?.name;
  const leads = powerType === CmdMemberType.PRESIDENT && (rankInfos[rank - 1]?.guildName ?? name) === name;
  const { president, members } = Language;
  return withRankRanges(FeastProxy.re.getFeastGuildReward()).flatMap(({ commonReward, leaderReward, name, places }) => [
    { name, places, note: president, rewards: ItemUtils.design2itemList(leaderReward), isForOthers: !leads },
    { name, places, note: members, rewards: ItemUtils.design2itemList(commonReward), isForOthers: leads },
  ]);
}
