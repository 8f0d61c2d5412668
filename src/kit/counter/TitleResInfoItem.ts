import { colour } from '#assets/art/tokens';
import { eCURRENCY_INITIAL_TYPE as id } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { doBlin } from '../effect/doBlin';
import { ShakeUtils } from '../effect/ShakeUtils';
import { kitHooks } from '../hooks';
import { TitleResInfoItem1 } from './TitleResInfoItem1';

/** Ids of items of which players can own more after they have bought a privilege. */
const WITH_PRIVILEGE: readonly number[] = [id.INJECTION_NUM, id.POSTCARD];
const counters = new Set<TitleResInfoItem>();

/**
 * Finds the visible counter that shows the player's amount of an item. If there are several, returns the newest one.
 */
export function findVisibleCounter(itemId: number): TitleResInfoItem | undefined {
  return [...counters].findLast((counter) => counter.refId === itemId && counter.isSeen);
}

/** Shakes and flashes the counter of an item that the player has too little of. */
export const flashCounter = (itemId: number): void => findVisibleCounter(itemId)?.showShort();

/** Counter that shows the current amount of an owned item, and when the next unit is restored. */
export class TitleResInfoItem extends TitleResInfoItem1 {
  override $varName = 'TitleResInfoItem';

  constructor() {
    super();
    counters.add(this);
    AppFacade.it.listen(this, {
      [CmdCode.ItemBc]: this.refresh,
      // Money also grows between server messages, by the income from shops.
      [NotifyName.ITEM_FREQUENTLY_CHANGED]: this.follow,
      // A new VIP level can raise the limit.
      [CmdCode.PlayerBc]: this.write,
      ...onAny([CmdCode.SystemPrivilegeBuyBc, CmdCode.SystemPrivilegeInfo], () => this.refresh(WITH_PRIVILEGE)),
      [NotifyName.ITEM_NOT_ENOUGH]: (itemId) => findVisibleCounter(itemId) === this && this.showShort(),
    });
  }

  override get dataSource(): number {
    return super.dataSource;
  }

  override set dataSource(itemId: number) {
    super.dataSource = itemId;
    if (itemId) kitHooks.showRestore(this, itemId);
  }

  private refresh(changed: readonly number[]): void {
    if (changed.includes(this.refId)) this.dataSource = this.refId;
  }

  showShort(): void {
    this.shake();
    this.blind();
  }

  shake(): void {
    ShakeUtils.shakeSprite(this.imgItem, false);
  }

  blind(): void {
    doBlin(this, colour.bad);
  }

  protected override onDestroy(): void {
    counters.delete(this);
  }
}
