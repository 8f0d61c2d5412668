import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { SelectList } from '#kit/list/SelectList';
import { UIHelper } from '#kit/UIHelper';
import { SuitSearchDialogUI } from '#ui/dress/suit/SuitSearchDialog';
import type { Suit } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';
import { SuitProxy } from '../../SuitProxy';
import {
  DressSearchSuitStageItem,
  DressSearchSuitStarItem,
  enableMultiSelect,
  selectedElements,
} from '../item/DressSearchStarItem';

type Args = readonly [found: (labels: readonly string[], suits: readonly Suit[]) => void, suits: readonly Suit[]];
type Result = readonly [labels: readonly string[], suits: readonly Suit[]];

const STARS = [6, 5, 4, 3, 2, 1] as const;
const STAGES = [5, 4, 3, 2, 1, 0] as const;

/** Searches a list of suits by stars and stage, or by name, and passes the results to the caller. */
export class SuitSearchDialog extends view(SuitSearchDialogUI)<Args> {
  protected override onInitUI(): void {
    const { ui } = this;
    const search = (): void => this.search();
    ui.listStar.itemRender = DressSearchSuitStarItem;
    ui.listStage.itemRender = DressSearchSuitStageItem;
    for (const list of [ui.listStar, ui.listStage]) enableMultiSelect(list);
    ui.viewWords.bind('SuitSearchHistory', search);
    ui.btnSearch.clickHandler = search;
    ui.tab.selectHandler = (tab: number) => this.showTab(tab);
    ui.tab.selectedIndex = 0;
  }

  /** Shows a tab and clears its selected filters. */
  private showTab(tab: number): void {
    const { ui } = this;
    ui.pages.selectedIndex = tab;
    ui.listStar.array = STARS;
    ui.listStage.array = STAGES;
    for (const list of [ui.listStar, ui.listStage]) list.unSelectAll();
    ui.viewWords.open();
  }

  private search(): void {
    const result = this.ui.tab.selectedIndex === 0 ? this.byFilters() : this.byWords();
    if (!result) return;
    if (result[1].length === 0) {
      UIHelper.showTips(Language.languageDress.dressNoSearchResult);
      return;
    }
    const [found] = this.args;
    this.destroy();
    found(...result);
  }

  /** Finds suits with a selected number of stars or at a selected stage. Suits needn't match both. */
  private byFilters(): Result {
    const inOrder = (list: SelectList<number>): number[] => selectedElements(list).sort((a, b) => b - a);
    const [stars, stages] = [inOrder(this.ui.listStar), inOrder(this.ui.listStage)];
    return [
      [
        ...stars.map((star) => StringUtil.format(Language.p961, star)),
        ...stages.map((stage) => StringUtil.format(Language.hx51, stage)),
      ],
      this.args[1].filter(
        ({ refId, star }) => stars.includes(star) || stages.includes(SuitProxy.re.getInfo(refId).stage),
      ),
    ];
  }

  private byWords(): Result | null {
    const words = this.ui.viewWords.take();
    return words === null ? null : [[words], DressUtil.searchSuitClothByKey(words, this.args[1])];
  }
}
