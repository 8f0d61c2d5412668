import { DressSearchResultViewUI } from '#ui/dress/DressSearchResultView';

/** Says what a list is narrowed to, until its cross is tapped. */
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
