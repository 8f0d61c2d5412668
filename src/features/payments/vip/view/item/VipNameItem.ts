import { colour } from '#assets/art/tokens';
import { VipNameItemUI } from '#ui/vip/item/VipNameItem';
import type { VipLevelRef } from '../../VipRefs';

export class VipNameItem extends VipNameItemUI {
  set dataSource(row: VipLevelRef) {
    this.txtName.text = row.name;
  }

  set selected(on: boolean) {
    this.imgBG.skin = `ui/kit/${on ? 'cardOn' : 'card'}.png`;
    this.imgSelect.visible = on;
    this.txtName.color = on ? colour.bad : colour.ink;
  }
}
