import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { ownRankLabel, type RankPrize, showRankRewards } from '#kit/view/bindRankPage';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdCode } from '#protocol/codes';
import { InvestState } from '#protocol/net';
import { InvestRankRewardDialogUI } from '#ui/invest/InvestRankRewardDialog';
import { RPInvestPath } from '../badges';
import { InvestProxy } from '../InvestProxy';
import { EInvestRankType, InvestRankMgr, type InvestRankVO } from '../InvestRankMgr';
import { InvestRefMgr } from '../InvestRefMgr';
import { formatWarPeriod, rewardPhase } from '../InvestWeek';

const { InvestGuild, InvestPersonal, InvestLastGuild, InvestLastPersonal } = EInvestRankType;
/** Number of top ranks for which the dialog names the holder. */
const NAMED_RANKS = 3;

const words = (...parts: readonly (string | undefined)[]): string => parts.filter(Boolean).join(' ');

/** Dialog with the guild war's rewards by rank. Players claim their rewards here on Monday. */
export class InvestRankRewardDialog extends view(InvestRankRewardDialogUI) {
  private type: EInvestRankType = InvestGuild;

  protected override listens(): EventHandlers {
    const { InvestRankInfo, InvestGuildRankInfo, InvestLastWeekRank, InvestLastWeekGuildRank } = CmdCode;
    return {
      ...onAny([InvestRankInfo, InvestGuildRankInfo, InvestLastWeekRank, InvestLastWeekGuildRank], this.show),
      ...onAny([CmdCode.InvestRankReward, CmdCode.InvestGuildRankReward], this.show),
      [CmdCode.InvestInfo]: this.showState,
      // The war has entered a new phase. In Monday's reward phase, the dialog shows last week's ranking.
      [CmdCode.InvestStateBc]: () => {
        this.ask();
        this.showState();
      },
    };
  }

  protected override onInitUI(): void {
    const labels = { [InvestGuild]: Language.warGuilds, [InvestPersonal]: Language.c83 };
    bindTabs(this.ui.tab, [InvestGuild, InvestPersonal] as const, {
      label: (type) => labels[type],
      badge: (type) => RPInvestPath.rankRewardTypePath(type),
      select: (type) => {
        this.type = type;
        this.ui.list.scrollTo(0);
        this.ask();
        this.show();
      },
    });
    this.showState();
  }

  private get isShow(): boolean {
    return InvestProxy.re.getInvestInfoVO?.state === InvestState.show;
  }
  /** Ranking that the rewards depend on: last week's while they can be claimed, otherwise this week's. */
  private get board(): EInvestRankType {
    if (this.type === InvestGuild) return this.isShow ? InvestLastGuild : InvestGuild;
    return this.isShow ? InvestLastPersonal : InvestPersonal;
  }

  private ask(): void {
    void InvestProxy.re.sendBoard(this.board);
  }

  private show(): void {
    const { ui, isShow } = this;
    const { re } = InvestProxy;
    const info = re.getInvestInfoVO;
    const isGuild = this.type === InvestGuild;
    const own = InvestRankMgr.it.getRankVO(this.board, 0);
    const rank = own?.rank ?? 0;
    const leads = own?.master?.playerId === GlobalData.player.playerId;
    const isTaken = (isGuild ? info?.guildRankReward : info?.rankReward) ?? false;
    ui.lblRankDesc.text = `${isGuild ? Language.c84 : Language.c85}:`;
    ui.lblRank.text = ownRankLabel(rank);
    showRankRewards(ui.list, {
      bands: isGuild ? this.guildBands(leads) : this.playerBands(),
      own: Math.max(0, rank),
      state: !isShow ? 'open' : isTaken ? 'done' : 'ready',
      take: () => (isGuild ? re.sendInvestGuildRankReward() : re.sendInvestRankReward()),
    });
  }

  private holder(place: number): InvestRankVO | undefined {
    return place <= NAMED_RANKS ? InvestRankMgr.it.getRankVO(this.board, place) : undefined;
  }

  private playerBands(): RankPrize[] {
    return InvestRefMgr.it.getRankRefs().map(({ min, max, reward }) => {
      const { master, groupStr, serverName } = this.holder(min) ?? {};
      // The claim button in the player's own row leaves room only for the name.
      const isOwn = master?.playerId === GlobalData.player.playerId;
      return {
        places: `${min}_${max}`,
        note: isOwn ? master.playerName : words(master?.playerName, groupStr, serverName),
        rewards: ItemUtils.design2itemList(reward),
      };
    });
  }

  /**
   * Guild rewards by rank: one list item for presidents, one for members. `leads`: whether the player is a president.
   */
  private guildBands(leads: boolean): RankPrize[] {
    const { president, members } = Language;
    return InvestRefMgr.it.getGuildRankRefs().flatMap(({ min, max, leaderReward, commonReward }) => {
      const places = `${min}_${max}`;
      const { master, name, serverName } = this.holder(min) ?? {};
      const [leader, others] = [leaderReward, commonReward].map((text) => ItemUtils.design2itemList(text));
      return [
        { places, note: words(president, master?.playerName), rewards: leader!, isForOthers: !leads },
        { places, note: words(members, name, serverName), rewards: others!, isForOthers: leads },
      ];
    });
  }

  private showState(): void {
    const { ui } = this;
    const { words, end, weeks } = rewardPhase(InvestProxy.re.getInvestInfoVO?.state ?? InvestState.ready);
    ui.timeLine.lbWhat.text = words;
    ui.timeLine.until(end, () => {
      ui.timeLine.lbTime.text = Language.p181;
    });
    ui.lblPeriod.text = `${Language.fc01}${formatWarPeriod(weeks)}`;
    this.show();
  }
}
