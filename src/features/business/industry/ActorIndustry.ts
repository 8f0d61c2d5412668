import { type BuildingShopperRef, IndustryRefMgr } from '#features/business/building/IndustryRefs';
import { pickRandom } from '#framework/util/pickRandom';
import { Actor } from '#kit/map/actor/Actor';
import { IndustryEvent } from './IndustryEvent';

/** In a shop and before it, people are shown this large. */
export const PERSON_SIZE = 0.8;

/** A customer, somebody of the staff, or a passer-by. Made with a shopper's id, or as one of those of her event. */
export class ActorIndustry extends Actor {
  private shopper: BuildingShopperRef | null = null;
  private dialogue = '';
  /** Beside the others of her group. */
  aside = 0;
  /** Sits or works at a piece of furniture. */
  isPlaced = false;
  /** Behind a curtain. */
  isHidden = false;

  protected override init(): void {
    const event = IndustryRefMgr.it.getCustomerEventRef(this.vo!.refId);
    const id = typeof this.extInfo === 'number' ? this.extInfo : pickRandom(event?.npcId ?? []);
    this.setDialogue(
      event?.eventType ?? IndustryEvent.Stroll,
      id === undefined ? null : IndustryRefMgr.it.getShopperRef(id),
    );
  }

  getShopperRef(): BuildingShopperRef | null {
    return this.shopper;
  }

  getDialogue(): string {
    return this.dialogue;
  }

  override getUrl(): string {
    return this.shopper?.model ?? '';
  }

  getRandomDialogue(kind = IndustryEvent.Buy): string {
    return lineOf(this.shopper, kind);
  }

  setDialogue(kind: IndustryEvent, shopper: BuildingShopperRef | null): void {
    this.shopper = shopper;
    this.dialogue = lineOf(shopper, kind);
  }
}

export function lineOf(shopper: BuildingShopperRef | null, kind: IndustryEvent): string {
  const lines = kind === IndustryEvent.Stroll ? shopper?.dialogue1 : shopper?.dialogue2;
  return lines ? pickRandom(lines.split('#'))! : '...';
}
