import type { ItemVO } from '#data/item/ItemVO';
import { badgeControllers } from '#data/redpoint/badgeControllers';
import type { RPCtrlCollectVO } from '#data/redpoint/RPBaseCtrl';
import { RPMgr } from '#data/redpoint/RPMgr';
import { hooks } from '#engine/hooks';
import { AppFacade } from '#framework/facade/AppFacade';
import type { Mediator, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { CmdCode } from '#protocol/codes';
import type { CmdRedPointBC } from '#protocol/net';

interface OpenedView {
  readonly fnId: number;
}

type Table = Exclude<keyof RPCtrlCollectVO, 'bag'>;

/** Forwards game events to the controllers of the badges (red dots on icons) while a player is logged in. */
export class QvRedPointMediator implements Mediator {
  static readonly NAME: string = 'QvRedPointMediator';

  readonly mediatorName = QvRedPointMediator.NAME;
  private subscriptions: readonly RPCtrlCollectVO[] = [];

  private readonly handlers: Readonly<Record<string, (body: any, type?: string) => void>> = {
    [NotifyName.CheckRPToggle]: (show: boolean, path = '') => (show ? RPMgr.show(path) : RPMgr.hide(path)),
    [VZNotifyName.MediatorOpen]: ({ fnId }: OpenedView) => this.call('uiSwitch', fnId, true),
    [VZNotifyName.MediatorClose]: ({ fnId }: OpenedView) => this.call('uiSwitch', fnId, false),
    [CmdCode.FuncOpenBc]: (fnIds: readonly number[]) => {
      for (const fnId of fnIds) this.call('uiFnOpen', fnId);
    },
    [CmdCode.RedPointList]: (list: CmdRedPointBC) => this.updateRedPoint(list),
    [CmdCode.RedPointChangeBc]: (list: CmdRedPointBC) => this.updateRedPoint(list),
    [NotifyName.ItemRefresh]: (item: ItemVO) => {
      this.call('items', item.itemRefId, item);
      this.call('itemTypes', item.type, item);
    },
    [CmdCode.ItemBc]: (itemIds: readonly number[]) => {
      for (const { bag } of this.subscriptions) guard(() => bag?.(itemIds));
    },
  };

  listNotificationInterests(): readonly string[] {
    return Object.keys(this.handlers);
  }

  handleNotification({ name, body, type }: Notification): void {
    this.handlers[name]?.(body, type);
  }

  onRegister(): void {
    this.subscriptions = badgeControllers.flatMap((ctrl) => guard(() => ctrl.collect()) ?? []);
    for (const ctrl of badgeControllers) guard(() => ctrl.init());
  }

  onRemove(): void {
    for (const ctrl of badgeControllers) ctrl.stop();
    RPMgr.clear();
  }

  private updateRedPoint({ infos }: CmdRedPointBC): void {
    for (const info of infos) this.call('server', info.type, info);
    AppFacade.it.sendNotification(NotifyName.REDPOINT_REFRESH);
  }

  private call(table: Table, key: number, about?: unknown): void {
    for (const wish of this.subscriptions) guard(() => wish[table]?.[key]?.(about as never));
  }
}

/** Reports errors instead of throwing them, so that a fault in one feature doesn't stop the badges of the others. */
function guard<T>(step: () => T): T | undefined {
  try {
    return step();
  } catch (error) {
    hooks.failed(error, 'badge');
    return undefined;
  }
}
