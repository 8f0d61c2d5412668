import { DressStyleRatedItemUI } from '#ui/dress/item/DressStyleRatedItem';
import { parseIds } from '../../DressRules';
import { DressUtil } from '../../DressUtil';

/**
 * Shows how a piece of clothing is rated in one style, and marks the piece's main styles. The data is
 * "style_value_mainStyles", such as "4_20_1,4". The main styles can be left out.
 */
export class DressStyleRatedItem extends DressStyleRatedItemUI {
  set dataSource(rating: string) {
    if (!rating) return;
    const [style = '', value = '', main = ''] = rating.split('_');
    const [known] = DressUtil.getStyleRefById(style);
    if (known) this.viewStyle.dataSource = known;
    this.txtRated.text = DressUtil.getClothesEvaluationRef(Number(value)).name;
    this.imgMain.visible = parseIds(main).includes(Number(style));
  }
}
