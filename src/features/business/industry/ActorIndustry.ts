import { type BuildingShopperRef, IndustryRefMgr } from '#features/business/building/IndustryRefs';
import { pickRandom } from '#framework/util/pickRandom';
import { Actor } from '#kit/map/actor/Actor';
import { IndustryEvent } from './IndustryEvent';

/** Scale of the characters in a shop and in the street outside. */
export const PERSON_SCALE = 0.8;

/** Customer, staff member or passer-by. `extInfo` can be the character's id in `BuildingShopperRef`. */
export class ActorIndustry extends Actor {
  private shopper: BuildingShopperRef | null = null;
  private dialogue = '';
  /** Index of a customer within a group. The members of a group stand side by side. */
  aside = 0;
  /** Whether the character sits or works at a piece of furniture. */
  isPlaced = false;
  /** Whether the furniture hides the character, such as behind a curtain. */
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
    return pickDialogueLine(this.shopper, kind);
  }

  setDialogue(kind: IndustryEvent, shopper: BuildingShopperRef | null): void {
    this.shopper = shopper;
    this.dialogue = pickDialogueLine(shopper, kind);
  }
}

/** Random line that a customer says, or "..." if the customer has none. There are separate lines for strolling. */
export function pickDialogueLine(shopper: BuildingShopperRef | null, kind: IndustryEvent): string {
  const lines = kind === IndustryEvent.Stroll ? shopper?.dialogue1 : shopper?.dialogue2;
  return lines ? pickRandom(lines.split('#'))! : '...';
}
