import { GlobalData } from '#data/player/GlobalData';
import { serverName } from '#features/contests/rank/serverName';
import { EInvestLogType } from '#framework/enums/investment';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { newestFirst } from '#framework/util/newestFirst';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { ListedPlayer, RowButton } from '#kit/cell/PersonRow';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { bindTabs } from '#kit/view/bindTabs';
import { pushView } from '#kit/view/tap';
import { AccountManager } from '#platform/login/AccountManager';
import type { CmdInvestBattleLogVO, CmdInvestPlayerVO } from '#protocol/net';
import { InvestLogUI } from '#ui/invest/InvestLog';
import { investCtrlFn } from '../badges';
import { moneyLost } from '../InvestFightUtils';
import { InvestProxy } from '../InvestProxy';
import { InvestUtils } from '../InvestUtils';
import type { HoldingRecord } from './item/InvestRecordItem';
import { toListedPlayer } from './person';
import { eHoldingEvent, formatLogRecord, formatLogTime } from './records';

interface Page {
  readonly label: string;
  readonly about: string;
  readonly people?: () => Promise<readonly ListedPlayer[]>;
  readonly records?: () => Promise<readonly HoldingRecord[]>;
}

const timeOf = ({ time }: { readonly time: number | bigint }) => time;

const detailsButton = (player: CmdInvestPlayerVO): RowButton => ({
  label: Language.warSee,
  tap: (control) => pushView(control, 'InvestPlayerDetails', player),
});

/** Formats a battle for the log that lists the battles of all players. */
function serverBattleRow({ atkInfo, defInfo, pointId, time }: CmdInvestBattleLogVO): ListedPlayer {
  const isMine = atkInfo!.playerId === GlobalData.player.playerId;
  return {
    ...toListedPlayer(atkInfo!),
    title: StringUtil.format(Language.m170, serverName(atkInfo!.serverId)),
    state: formatLogTime(time),
    presence: HtmlTextUtil.format(Language.m171, defInfo!.playerName, InvestUtils.getCityPointName(pointId)),
    buttons: isMine ? [] : [detailsButton(atkInfo!)],
  };
}

/** Formats a battle of the player for the log, with the money that both sides lost. */
function ownBattleRow({ atkInfo, defInfo, pointId, time, win, ...coins }: CmdInvestBattleLogVO): ListedPlayer {
  const [atkLoss, defLoss] = [moneyLost(coins.atkCoin, coins.atkLossCoin), moneyLost(coins.defCoin, coins.defLossCoin)];
  const isAttacker = atkInfo!.playerId === GlobalData.player.playerId;
  const other = isAttacker ? defInfo! : atkInfo!;
  const [attacked, defended] = win ? [Language.m172, Language.m174] : [Language.m173, Language.m175];
  const [own, others] = isAttacker ? [atkLoss, defLoss] : [defLoss, atkLoss];
  const result = isAttacker === win ? Language.warWon : Language.warLost;
  const words = isAttacker ? attacked : defended;
  return {
    ...toListedPlayer(atkInfo!),
    title: `${result} · ${formatLogTime(time)}`,
    presence: HtmlTextUtil.format(words, other.playerName, InvestUtils.getCityPointName(pointId)),
    state: StringUtil.format(Language.warLosses, MathUtil.brief(own), MathUtil.brief(others)),
    buttons: !isAttacker && win ? [detailsButton(atkInfo!)] : [],
  };
}

const attackerRow = (player: CmdInvestPlayerVO): ListedPlayer => ({
  ...toListedPlayer(player),
  title: player.guildName,
  state: `${StringUtil.format(Language.m170, serverName(player.serverId))} ${StringUtil.format(Language.warAttacks, player.atkCount)}`,
  // Profiles can only be opened for players of the same server, so remove the id of others.
  ...(player.serverId !== AccountManager.it.getLoginServer()?.id && { playerId: 0 }),
  buttons: [detailsButton(player)],
});

/** Logs of the guild war: all battles, the player's battles and attackers, and events at the player's points. */
export class InvestLog extends view(InvestLogUI) {
  private page: Page | undefined;

  protected override onInitUI(): void {
    const { re } = InvestProxy;
    const once = <T>(load: () => Promise<T>): (() => Promise<T>) => {
      let known: T | undefined;
      return async () => (known ??= await load());
    };
    const pages: readonly Page[] = [
      {
        label: Language.m153,
        about: Language.m168,
        people: once(async () =>
          newestFirst((await re.sendInvestLog(EInvestLogType.Server)).globalLog, timeOf).map(serverBattleRow),
        ),
      },
      {
        label: Language.m154,
        about: Language.m168,
        people: once(async () =>
          newestFirst((await re.sendInvestLog(EInvestLogType.My)).personalLog, timeOf).map(ownBattleRow),
        ),
      },
      {
        label: Language.m155,
        about: Language.m169,
        people: async () => (re.getInvestInfoVO?.getHostilityList() ?? []).map(attackerRow),
      },
      {
        label: Language.m156,
        about: '',
        records: once(async () => {
          const { investLog } = await re.sendInvestLog(EInvestLogType.Invest);
          void re.sendInvestRead();
          return newestFirst(
            investLog.filter(({ type, win }) => type !== eHoldingEvent.battle || !win),
            timeOf,
          ).map(formatLogRecord);
        }),
      },
    ];
    bindTabs(this.ui.listTab, pages, {
      label: ({ label }) => label,
      badge: ({ label }) =>
        investCtrlFn.path(
          'btnAction',
          'btnReport',
          pages.findIndex((one) => one.label === label),
        ),
      select: (page, index) => void this.show(page, index),
    });
  }

  private async show(page: Page, index: number): Promise<void> {
    const { listPerson, listRecord, lblDesc, boxNone } = this.ui;
    this.page = page;
    lblDesc.text = page.about;
    if (index === 1) investCtrlFn.see('reports');
    listPerson.array = [];
    listRecord.array = [];
    // Hide `listRecord` on tabs without records, because `listPerson` occupies the same area.
    listRecord.visible = page.records !== undefined;
    boxNone.visible = false;
    const [people = [], records = []] = await Promise.all([page.people?.(), page.records?.()]);
    if (this.page !== page || this.ui.destroyed) return;
    listPerson.array = people;
    listRecord.array = records;
    boxNone.visible = people.length + records.length === 0;
  }
}
