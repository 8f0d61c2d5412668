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

/** Ids of items whose maximum amount rises when the player buys a privilege. */
const WITH_PRIVILEGE: readonly number[] = [id.INJECTION_NUM, id.POSTCARD];
const counters = new Set<TitleResInfoItem>();

/** Finds the visible counter that shows the player's amount of an item: the newest one if there are several. */
export function findVisibleCounter(itemId: number): TitleResInfoItem | undefined {
  return [...counters].findLast((counter) => counter.refId === itemId && counter.isSeen);
}

/** Shakes and flashes the counter of an item that the player has too little of. */
export const flashCounter = (itemId: number): void => findVisibleCounter(itemId)?.showShort();

/** Counter of an owned item, such as gold. Updates itself, and shows when the next unit of the item is restored. */
export class TitleResInfoItem extends TitleResInfoItem1 {
  override $varName = 'TitleResInfoItem';

  constructor() {
    super();
    counters.add(this);
    AppFacade.it.listen(this, {
      [CmdCode.ItemBc]: this.refresh,
      // Income from shops also changes the player's money between server messages.
      [NotifyName.ITEM_FREQUENTLY_CHANGED]: this.follow,
      // A new VIP level can raise the maximum amount of the item, which the counter also shows.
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
