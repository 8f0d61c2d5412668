import { DressSearchResultViewUI } from '#ui/dress/DressSearchResultView';

/** Shows the text of the current search, with a button that ends the search. */
export class DressSearchResultView extends DressSearchResultViewUI {
  setData(text: string, closed: () => void): void {
    this.txtKey.text = text;
    this.visible = true;
    this.btnClose.clickHandler = () => {
      this.hide();
      closed();
    };
  }

  hide(): void {
    this.visible = false;
  }
}
