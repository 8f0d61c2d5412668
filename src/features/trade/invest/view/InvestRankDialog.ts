import { GlobalData } from '#data/player/GlobalData';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { RankEntry } from '#kit/cell/RankRow';
import { UIHelper } from '#kit/UIHelper';
import { bindRankPage, type RankingData, type RankingRow } from '#kit/view/bindRankPage';
import { CmdCode } from '#protocol/codes';
import { InvestRankDialogUI } from '#ui/invest/InvestRankDialog';
import { InvestProxy } from '../InvestProxy';
import { EInvestRankType, InvestRankMgr, type InvestRankVO, isGuildRanking } from '../InvestRankMgr';
import { formatWarPeriod } from '../InvestWeek';
import { avatarParts } from './person';

const { InvestGuild, InvestPersonal } = EInvestRankType;
const PAGE_SIZE = 20;
const LAST_WEEK_OFFSET = 2;

/** Second line of a ranking entry. For a guild, the line includes the president's name. */
const subtitleOf = ({ type, groupStr, master }: InvestRankVO): string =>
  isGuildRanking(type) && master ? `${groupStr}  ${Language.p52}:${master.playerName}` : groupStr;

const ranked = (place: InvestRankVO): RankEntry => ({
  place: Math.max(0, place.rank),
  name: place.name,
  title: subtitleOf(place),
  score: place.score,
  ...(isGuildRanking(place.type)
    ? { personality: [], guildBadge: place.iconSkin }
    : { personality: place.master ? avatarParts(place.master) : [], playerId: place.master?.playerId }),
  serverId: place.master?.serverId,
  vipLevel: place.vipLevel,
});

const leader = (place: InvestRankVO): RankingRow => ({
  ...ranked(place),
  clothes: async () => place.master?.clothingRefIds ?? [],
});

/** Rankings of guilds and players in the guild war, for this week and last week. */
export class InvestRankDialog extends view(InvestRankDialogUI) {
  private type: EInvestRankType = InvestGuild;
  private pages = 1;
  private reload: () => Promise<void> = async () => {};

  protected override listens(): EventHandlers {
    return {
      [CmdCode.InvestInfo]: this.showPeriod,
      // Reload the ranking: on Monday, this week's ranking becomes last week's.
      [CmdCode.InvestStateBc]: () => void this.reload(),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const kinds = [InvestGuild, InvestPersonal].map((type) => ({
      label: Language.rankNames[type === InvestGuild ? 'InvestGuild' : 'InvestPersonal'],
      load: () => this.load(type),
    }));
    const first = GlobalData.player.guildId > 0 ? InvestGuild : InvestPersonal;
    ui.btnWeek.clickHandler = () => {
      this.type += this.isLast ? -LAST_WEEK_OFFSET : LAST_WEEK_OFFSET;
      this.pages = 1;
      void this.reload();
    };
    ui.list.scrollBar.on('reachend', this, () => void this.loadMore());
    this.reload = bindRankPage(ui, kinds, first);
  }

  private get isLast(): boolean {
    return this.type >= LAST_WEEK_OFFSET;
  }

  /**
   * Loads the ranking of guilds or players for the selected tab. A change of the tab returns to this week's ranking.
   */
  private async load(kind: EInvestRankType): Promise<RankingData> {
    if (this.type % LAST_WEEK_OFFSET !== kind) {
      this.type = kind;
      this.pages = 1;
    }
    this.showPeriod();
    if (isGuildRanking(this.type) && GlobalData.player.guildId <= 0) {
      UIHelper.showTips(Language.p176);
      return { rows: [], own: this.own };
    }
    await this.ask();
    return { rows: this.places.map(leader), own: this.own };
  }

  private ask = (): Promise<unknown> => InvestProxy.re.sendBoard(this.type, this.pages, PAGE_SIZE);

  /** Requests one more page. The response contains all entries up to the end of that page, so it replaces the list. */
  private async loadMore(): Promise<void> {
    const { type, ui } = this;
    const { list } = ui;
    if (list.length < this.pages * PAGE_SIZE) return;
    this.pages = Math.floor(list.length / PAGE_SIZE) + 1;
    await this.ask();
    if (!ui.destroyed && this.type === type) list.array = this.places.map(leader);
  }

  private get places(): InvestRankVO[] {
    return [...(InvestRankMgr.it.getRankDic(this.type) ?? [])].flatMap(([rank, place]) => (rank > 0 ? place : []));
  }

  private get own(): RankEntry {
    const own = InvestRankMgr.it.getRankVO(this.type, 0);
    return own ? ranked(own) : { place: 0, name: GlobalData.player.nickname, personality: [], score: 0 };
  }

  private showPeriod(): void {
    const { lblTime, btnWeek } = this.ui;
    const isGuild = isGuildRanking(this.type);
    const [now, last] = isGuild ? [Language.c108, Language.c110] : [Language.c107, Language.c109];
    lblTime.text = `${Language.fc01}${formatWarPeriod(this.isLast ? -1 : 0)}`;
    btnWeek.label = this.isLast ? now : last;
  }
}
