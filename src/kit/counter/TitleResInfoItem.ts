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

/** Privileges raise the limit of these. */
const WITH_PRIVILEGE: readonly number[] = [id.INJECTION_NUM, id.POSTCARD];
const counters = new Set<TitleResInfoItem>();

/** The newest counter of an item that the player can see. */
export function counterOf(itemId: number): TitleResInfoItem | undefined {
  return [...counters].findLast((counter) => counter.refId === itemId && counter.isSeen);
}

/** There is too little of it for a price: its counter tells where to look. */
export const showShort = (itemId: number): void => counterOf(itemId)?.showShort();

/** A counter that follows what the player owns, and tells when the next one comes back. */
export class TitleResInfoItem extends TitleResInfoItem1 {
  override $varName = 'TitleResInfoItem';

  constructor() {
    super();
    counters.add(this);
    AppFacade.it.listen(this, {
      [CmdCode.ItemBc]: this.refresh,
      // Shops earn between two messages of the server, too.
      [NotifyName.ITEM_FREQUENTLY_CHANGED]: this.follow,
      // A VIP level may raise limits.
      [CmdCode.PlayerBc]: this.write,
      ...onAny([CmdCode.SystemPrivilegeBuyBc, CmdCode.SystemPrivilegeInfo], () => this.refresh(WITH_PRIVILEGE)),
      [NotifyName.ITEM_NOT_ENOUGH]: (itemId) => counterOf(itemId) === this && this.showShort(),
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
