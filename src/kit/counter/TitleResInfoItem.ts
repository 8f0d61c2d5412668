import { eCURRENCY_INITIAL_TYPE as id } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { AppFacade } from '#framework/facade/AppFacade';
import { CmdCode } from '#protocol/codes';
import { kitHooks } from '../hooks';
import { TitleResInfoItem1 } from './TitleResInfoItem1';

/** Privileges raise the limit of these. */
const WITH_PRIVILEGE: readonly number[] = [id.INJECTION_NUM, id.POSTCARD];
const counters = new Set<TitleResInfoItem>();

/** The newest counter of an item that the player can see. */
export function counterOf(itemId: number): TitleResInfoItem | undefined {
  return [...counters].findLast((counter) => counter.refId === itemId && counter.isSeen);
}

/** A counter that follows what the player owns, and tells when the next one comes back. */
export class TitleResInfoItem extends TitleResInfoItem1 {
  override $varName = 'TitleResInfoItem';

  constructor() {
    super();
    counters.add(this);
    AppFacade.it.listen(this, {
      [CmdCode.ItemBc]: this.refresh,
      [CmdCode.SystemPrivilegeBuyBc]: () => this.refresh(WITH_PRIVILEGE),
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

  protected override onDestroy(): void {
    counters.delete(this);
  }
}
