import { DressSearchResultViewUI } from '#ui/dress/DressSearchResultView';

/** Shows which search a list is limited to, with a button that ends the search. */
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
