import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { DressSearchViewUI } from '#ui/dress/DressSearchView';
import { DressProxy } from '../DressProxy';
import { ClothingLabelRefMgr, ClothingStyleRefMgr, ClothingSuitRefMgr, type Suit } from '../DressRefs';
import { type ClothesSearchHandler, DressSearchableInfo, DressUtil, type SearchableClothes } from '../DressUtil';
import {
  type ClothingLevelRange,
  DressSearchClothStarItem,
  DressSearchLevelItem,
  DressSearchSuitStarItem,
  enableMultiSelect,
  selectedElements,
} from './item/DressSearchStarItem';

type Args = readonly [
  items: readonly SearchableClothes[],
  found: ClothesSearchHandler,
  withSuits?: boolean,
  suits?: readonly Suit[],
];
type Result = readonly [labels: readonly string[], results: readonly SearchableClothes[], isSuits?: boolean];

const MAX_TAGS = 2;
const STARS = [5, 4, 3, 2, 1] as const;
const SUIT_STARS = [...STARS, 0] as const;
const LEVELS: readonly ClothingLevelRange[] = [
  [16, 20],
  [11, 15],
  [6, 10],
  [0, 5],
];
const SUITS = 1;

/** Searches clothes by style or occasion, by stars and level, or by name, and passes the results to the caller. */
export class DressSearchView extends view(DressSearchViewUI)<Args> {
  protected override onInitUI(): void {
    const { ui } = this;
    ui.listStar.itemRender = DressSearchClothStarItem;
    ui.listSuit.itemRender = DressSearchSuitStarItem;
    ui.listLevel.itemRender = DressSearchLevelItem;
    for (const list of [ui.listStyle, ui.listLabel]) enableMultiSelect(list, MAX_TAGS);
    for (const list of [ui.listStar, ui.listSuit, ui.listLevel]) enableMultiSelect(list);
    const search = (): void => this.search();
    ui.viewWords.bind('dressSearchHistory', search);
    ui.viewWords.kinds.labels = [Language.w169, Language.p318].join(',');
    ui.viewWords.kinds.visible = this.args[2] === true;
    ui.btnSearch.clickHandler = search;
    ui.tab.selectHandler = (tab: number) => this.showTab(tab);
    ui.tab.selectedIndex = 0;
  }

  /** Shows a tab of the search and clears all selected options. */
  private showTab(tab: number): void {
    const { ui } = this;
    ui.pages.selectedIndex = tab;
    ui.listStyle.array = ClothingStyleRefMgr.it.getAllRefs();
    ui.listLabel.array = ClothingLabelRefMgr.it.getAllRefs();
    ui.listStar.array = STARS;
    ui.listSuit.array = SUIT_STARS;
    ui.listLevel.array = LEVELS;
    for (const list of [ui.listStyle, ui.listLabel, ui.listStar, ui.listSuit, ui.listLevel]) list.unSelectAll();
    ui.viewWords.open();
  }

  private search(): void {
    const searches = [this.byTags, this.byFilters, this.byWords];
    const result = searches[this.ui.tab.selectedIndex]!.call(this);
    if (!result) return;
    const [labels, results, isSuits = false] = result;
    if (results.length === 0) {
      UIHelper.showTips(Language.languageDress.dressNoSearchResult);
      return;
    }
    const [, found] = this.args;
    this.destroy();
    found(labels, results, isSuits);
  }

  /** Searches by the selected styles. Occasions only count if no style is selected. */
  private byTags(): Result | null {
    const styles = selectedElements(this.ui.listStyle);
    const labels = selectedElements(this.ui.listLabel);
    const names = (styles.length > 0 ? styles : labels).map(({ name }) => name);
    if (styles.length > 0) return [names, this.findItems((items) => DressUtil.searchClothByStyles(styles, items))];
    if (labels.length > 0) return [names, this.findItems((items) => DressUtil.searchClothByLabels(labels, items))];
    UIHelper.showTips(Language.languageDress.dressNoSearchKey);
    return null;
  }

  private byFilters(): Result {
    const { ui } = this;
    const [stars, suitStars, levels] = [
      selectedElements(ui.listStar),
      selectedElements(ui.listSuit),
      selectedElements(ui.listLevel),
    ];
    const has = (chosen: readonly number[], value: number): boolean => chosen.length === 0 || chosen.includes(value);
    const results = this.args[0].filter(({ refId, suitRefId = 0 }) => {
      const order = ItemRefMgr.it.getItemRef(refId)?.order;
      const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(suitRefId);
      const level = DressProxy.re.getClothAttrInfo(refId)?.level ?? -1;
      const isOfLevel = levels.length === 0 || levels.some(([min, max]) => level >= min && level <= max);
      return (order === undefined || has(stars, order)) && has(suitStars, suit?.order ?? 0) && isOfLevel;
    });
    return [[Language.p964], results];
  }

  private byWords(): Result | null {
    const { viewWords } = this.ui;
    const words = viewWords.take();
    if (words === null) return null;
    if (viewWords.kinds.selectedIndex !== SUITS)
      return [[words], this.findItems((items) => DressUtil.searchClothByKey(words, items))];
    return [[words], DressUtil.searchSuitClothByKey(words, this.args[3] ?? []), true];
  }

  private findItems(search: (items: readonly DressSearchableInfo[]) => DressSearchableInfo[]): SearchableClothes[] {
    const [items] = this.args;
    const found = new Set(search(DressSearchableInfo.parse(items)).map(({ id }) => id));
    return items.filter(({ refId }) => found.has(refId));
  }
}
