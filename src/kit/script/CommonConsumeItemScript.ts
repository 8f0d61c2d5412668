import { ItemVO } from '#data/item/ItemVO';
import { Script } from '#engine/Script';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';

/** Fills the price label `CommonConsumePrefab`: the icon of an item beside a text, such as the amount. */
export class CommonConsumeItemScript extends Script {
  setData(itemRefId: number, text: string | number): void {
    const box = this.owner.getChildByName('boxPrefab')!;
    (box.getChildByName('imgPrefabIcon') as Image).skin = itemRefId ? new ItemVO(itemRefId).getItemIcon() : '';
    (box.getChildByName('lbPrefabNum') as Label).text = text;
  }
}
