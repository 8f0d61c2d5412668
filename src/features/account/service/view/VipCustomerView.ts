import { PlayerProxy } from '#data/player/PlayerProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { view } from '#framework/view/view';
import { VipCustomerViewUI } from '#ui/service/VipCustomerView';

/** Informs VIP players about their personal customer service. */
export class VipCustomerView extends view(VipCustomerViewUI, eOpenRefId.vipCustomer) {
  protected override onInitUI(): void {
    this.ui.box.on('click', this, this.destroy);
    const { re } = PlayerProxy;
    if (!re.getTempData(TEMP_DATA_KEY.VIP_CUSTOMER_SHOW)) {
      void re.sendPlayerSaveTempData(TEMP_DATA_KEY.VIP_CUSTOMER_SHOW, '1');
    }
  }
}
