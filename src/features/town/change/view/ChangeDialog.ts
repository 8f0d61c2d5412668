import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { newestFirst } from '#framework/util/newestFirst';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdChangeLogType } from '#protocol/net';
import { ChangeDialogUI } from '#ui/change/ChangeDialog';
import { changeCtrl } from '../badges';
import { ChangeProxy } from '../ChangeProxy';
import type { GainLogEntry } from './item/ChangeItem';

const { MoneyType, PowerType } = CmdChangeLogType;
const TABS = [
  { type: MoneyType, label: 'w91' },
  { type: PowerType, label: 'w92' },
] as const;

/** Dialog that lists how the player's power and income have grown, newest gain first. */
export class ChangeDialog extends view(ChangeDialogUI, eOpenRefId.change) {
  private type: CmdChangeLogType = PowerType;

  protected override onInitUI(): void {
    bindTabs(this.ui.tab, TABS, {
      label: ({ label }) => Language[label],
      badge: ({ type }) => changeCtrl.path(type),
      select: ({ type }) => this.show(type),
      first: 1,
    });
  }

  /** Shows the log of power or income gains. Requests the log each time, because the server may have merged entries. */
  private async show(type: CmdChangeLogType): Promise<void> {
    const { re } = ChangeProxy;
    const { boxNone, list } = this.ui;
    this.type = type;
    list.array = [];
    boxNone.visible = false;
    await re.sendChangeLog(type);
    if (this.type !== type || list.destroyed) return;
    const read = re.readTime(type);
    const lines = newestFirst(re.getInfos(type), ({ time }) => time).map((log): GainLogEntry => {
      const time = longToNumber(log.time);
      return { log, type, time, isNew: time > read };
    });
    list.array = lines;
    list.scrollTo(0);
    void re.isRead(type);
  }
}
