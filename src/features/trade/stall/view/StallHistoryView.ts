import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { newestFirst } from '#framework/util/newestFirst';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdCode } from '#protocol/codes';
import { StallHistoryViewUI } from '#ui/stall/StallHistoryView';
import { RPStallPath } from '../badges';
import { KFStallProxy } from '../KFStallProxy';
import type { AttackHistoryEntry } from './item/StallHistoryItem';

const BADGE = 4;

/** Attack history with two tabs: reports of attacks by and against the player, and rivals by number of attacks. */
export class StallHistoryView extends view(StallHistoryViewUI, eOpenRefId.stall) {
  /** Request of the selected tab. Responses for the other tab are ignored. */
  private shown: CmdCode.KfStallBattleReport | CmdCode.KfStallEnemyList = CmdCode.KfStallBattleReport;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.KfStallBattleReport]: ({ reports }) =>
        this.show(
          CmdCode.KfStallBattleReport,
          newestFirst(reports, ({ time }) => time),
        ),
      [CmdCode.KfStallEnemyList]: ({ enemies }) =>
        this.show(
          CmdCode.KfStallEnemyList,
          [...enemies].sort((a, b) => b.count - a.count).map((enemy, i) => ({ enemy, place: i + 1 })),
        ),
    };
  }

  protected override onInitUI(): void {
    const { tab } = this.ui;
    const tabs = [
      {
        name: Language.y132,
        code: CmdCode.KfStallBattleReport as const,
        send: () => KFStallProxy.re.sendKFStallBattleReport(),
      },
      {
        name: Language.y133,
        code: CmdCode.KfStallEnemyList as const,
        send: () => KFStallProxy.re.sendKFStallEnemyList(),
      },
    ];
    bindTabs(tab, tabs, {
      label: ({ name }) => name,
      badge: ({ code }) => (code === CmdCode.KfStallBattleReport ? RPStallPath.historyPath(BADGE) : undefined),
      select: ({ code, send }) => {
        this.shown = code;
        this.ui.listHistory.array = [];
        this.ui.boxNone.visible = false;
        return send();
      },
    });
  }

  private show(code: CmdCode, entries: readonly AttackHistoryEntry[]): void {
    if (code !== this.shown) return;
    this.ui.listHistory.array = entries;
  }
}
