import type { AttributeType } from '#features/partners/fight/AttributeRules';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { eAttributeType } from '#framework/enums/talents';
import { resetSingleton, singleton } from '#framework/singleton';
import { TalentMapRefMgr, type TalentRef, TalentRefMgr } from './TalentRefs';
import type { Talent } from './TalentRules';

const { minAtk, maxAtk, minHp, maxHp } = eAttributeType;
const BOOK_ATTRIBUTES: readonly number[] = [minAtk, maxAtk, minHp, maxHp];

/** Page about a partner in the partner book. Partners that the player doesn't have yet also have a page. */
export class TalentBookVO {
  /** Level of the partner's page, from 0 to the partner's number of stars; -1 until the player activates the page. */
  bookLevel = -1;
  talentStar = 0;
  isHave = false;
  private order = 0;

  constructor(private readonly ref: TalentRef) {}

  update({ star, bookLevel, order }: Talent): void {
    this.talentStar = star ?? 0;
    this.bookLevel = bookLevel ?? 0;
    this.order = order ?? 0;
    this.isHave = true;
  }

  /** Copy of this partner book page, one level higher, to preview the bonuses of an upgrade. */
  next(): TalentBookVO {
    const { bookLevel, talentStar, isHave, order } = this;
    const page = new TalentBookVO(this.ref);
    Object.assign(page, { bookLevel: bookLevel + 1, talentStar, isHave, order });
    return page;
  }

  getTalentRef = (): TalentRef => this.ref;
  get talentRefId(): number {
    return this.ref.talentId;
  }

  getValueOfAttr(type: AttributeType): number {
    return BOOK_ATTRIBUTES.includes(type) ? this.getValueOfAllAttr().getFightAttrValue(type) : 0;
  }
  getValueOfAllAttr(): FightAttributionVO {
    const page = this.isGrey() ? null : TalentMapRefMgr.it.getTalentMapRefById(this.ref.qualification, this.bookLevel);
    return FightAttributionVO.parseByArr(page?.effect ?? []);
  }

  isCanActive = (): boolean => this.isHave && this.isGrey();
  isGrey = (): boolean => this.bookLevel < 0;
  isActive = (): boolean => this.isHave && !this.isGrey();
  isCanLevelUp = (): boolean => this.isActive() && this.bookLevel !== this.talentStar;

  getSort = (): number => this.ref.sort;
  getOrder = (): number => Math.max(this.ref.order, this.order);
  getImgName = (): string => `img${this.ref.imgTalentBg}big`;
}

/** Partner book with a page for each partner. Activated pages give attribute bonuses to all partners. */
export class TalentBookMgr {
  static ins(): TalentBookMgr {
    return singleton(this);
  }

  private readonly chapters = new Map<number, TalentBookVO[]>();

  constructor() {
    for (const row of TalentRefMgr.it.getAllRefs()) {
      const chapter = this.chapters.get(row.country) ?? [];
      this.chapters.set(row.country, chapter);
      if (row.available) chapter.push(new TalentBookVO(row));
    }
    for (const chapter of this.chapters.values()) chapter.sort((a, b) => a.getSort() - b.getSort());
  }

  updateServerData(records: readonly Talent[]): void {
    for (const record of records) this.pageOf(record.talentRefId ?? 0)?.update(record);
  }

  updateBookLevel(talent: number, bookLevel: number): void {
    const page = this.pageOf(talent);
    if (page) page.bookLevel = bookLevel;
  }

  getValueOfAttr(type: AttributeType): number {
    return this.pages.reduce((sum, page) => sum + page.getValueOfAttr(type), 0);
  }
  getValues(): FightAttributionVO {
    const sum = new FightAttributionVO();
    for (const page of this.pages) sum.addTo(page.getValueOfAllAttr());
    return sum;
  }

  checkCountryRedPoint(country: number): boolean {
    return this.getTalentsOfCountry(country).some((page) => page.isCanActive() || page.isCanLevelUp());
  }
  getTalentsOfCountry(country: number): readonly TalentBookVO[] {
    return this.chapters.get(country) ?? [];
  }

  static clear(): void {
    resetSingleton(TalentBookMgr);
  }

  private get pages(): TalentBookVO[] {
    return [...this.chapters.values()].flat();
  }
  private pageOf(talent: number): TalentBookVO | undefined {
    return this.pages.find(({ talentRefId }) => talentRefId === talent);
  }
}
