import { ItemUtils } from '#data/item/ItemUtils';
import { type Listens, on } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { Band } from '#kit/cell/BandRow';
import { bindTabs } from '#kit/view/bindTabs';
import { ownPlace, rankRewards } from '#kit/view/rankPage';
import { CmdCode } from '#protocol/codes';
import { InvestState } from '#protocol/net';
import { InvestRankRewardDialogUI } from '#ui/invest/InvestRankRewardDialog';
import { RPInvestPath } from '../badges';
import { InvestProxy } from '../InvestProxy';
import { EInvestRankType, InvestRankMgr } from '../InvestRankMgr';
import { InvestRefMgr } from '../InvestRefMgr';
import { periodOf, rewardPhaseOf } from '../InvestWeek';

const { InvestGuild, InvestPersonal, InvestLastGuild, InvestLastPersonal } = EInvestRankType;
/** Of the first ones it also says who they are. */
const FIRST = 3;

type Row = Omit<Band, 'claim'>;

const rewardsOf = (text: string) => ItemUtils.design2itemList(text);
const listed = (text: string): string =>
  rewardsOf(text)
    .map(({ itemName, count }) => `${itemName}×${count}`)
    .join(' ');

/** What places in the war bring, who holds them, and on Monday the reward itself. */
export class InvestRankRewardDialog extends view(InvestRankRewardDialogUI) {
  private type: EInvestRankType = InvestGuild;

  protected override listens(): Listens {
    const { InvestRankInfo, InvestGuildRankInfo, InvestLastWeekRank, InvestLastWeekGuildRank } = CmdCode;
    return {
      ...on([InvestRankInfo, InvestGuildRankInfo, InvestLastWeekRank, InvestLastWeekGuildRank], this.show),
      ...on([CmdCode.InvestRankReward, CmdCode.InvestGuildRankReward], this.show),
      ...on([CmdCode.InvestInfo, CmdCode.InvestStateBc], this.showState),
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
        const { re } = InvestProxy;
        void (type === InvestGuild ? re.sendInvestGuildRankInfo() : re.sendInvestRankInfo());
        this.show();
      },
    });
    this.showState();
  }

  private get isShow(): boolean {
    return InvestProxy.re.getInvestInfoVO?.state === InvestState.show;
  }
  /** While rewards are given, those of the last week count. */
  private get board(): EInvestRankType {
    if (this.type === InvestGuild) return this.isShow ? InvestLastGuild : InvestGuild;
    return this.isShow ? InvestLastPersonal : InvestPersonal;
  }

  private show(): void {
    const { ui, isShow } = this;
    const { re } = InvestProxy;
    const info = re.getInvestInfoVO;
    const isGuild = this.type === InvestGuild;
    const own = InvestRankMgr.it.getRankVO(this.board, 0);
    const rank = own?.rank ?? 0;
    const isTaken = (isGuild ? info?.guildRankReward : info?.rankReward) ?? false;
    ui.lblRankDesc.text = `${isGuild ? Language.c84 : Language.c85}:`;
    ui.lblRank.text = ownPlace(rank);
    rankRewards(ui.list, {
      bands: isGuild ? this.guildBands() : this.playerBands(),
      own: Math.max(0, rank),
      state: !isShow ? 'open' : isTaken ? 'done' : 'ready',
      take: () => (isGuild ? re.sendInvestGuildRankReward() : re.sendInvestRankReward()),
    });
  }

  private holder(place: number): string {
    const holder = place <= FIRST ? InvestRankMgr.it.getRankVO(this.board, place) : undefined;
    if (!holder) return '';
    return this.type === InvestGuild ? `${holder.name} ${holder.groupStr}` : (holder.master?.playerName ?? '');
  }

  private playerBands(): Row[] {
    return InvestRefMgr.it.getRankRefs().map(({ min, max, reward }) => ({
      places: `${min}_${max}`,
      note: this.holder(min),
      rewards: rewardsOf(reward),
    }));
  }

  /** Whoever leads the guild gets something more. */
  private guildBands(): Row[] {
    return InvestRefMgr.it.getGuildRankRefs().map(({ min, max, leaderReward, commonReward }) => ({
      places: `${min}_${max}`,
      note: this.holder(min) || `${Language.p52} ${listed(leaderReward)}`,
      rewards: rewardsOf(commonReward),
    }));
  }

  private showState(): void {
    const { ui } = this;
    const { words, end, weeks } = rewardPhaseOf(InvestProxy.re.getInvestInfoVO?.state ?? InvestState.ready);
    ui.timeLine.lbWhat.text = words;
    ui.timeLine.until(end, () => {
      ui.timeLine.lbTime.text = Language.p181;
    });
    ui.lblPeriod.text = `${Language.fc01}${periodOf(weeks)}`;
    this.show();
  }
}
