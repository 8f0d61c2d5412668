import { StateProxy } from '#framework/facade/StateProxy';
import { KeyedList } from '#framework/util/KeyedList';

/** Icon, name and description that replace those of an item while an activity runs. */
export interface DynamicActivityItemVO {
  itemRefId: number;
  icon: string;
  name: string;
  desc: string;
}

/** Items whose icon, name and description are replaced while an activity runs. */
export class DynamicActivityItemProxy extends StateProxy<KeyedList<DynamicActivityItemVO>> {
  static override readonly NAME: string = 'DynamicActivityItemProxy';
  declare static readonly re: DynamicActivityItemProxy;

  protected fresh(): KeyedList<DynamicActivityItemVO> {
    return new KeyedList(({ itemRefId }) => itemRefId);
  }

  /** Parses replacement icons, names and descriptions of items: "id#icon#name#description;…". */
  toDynamicActivityItemVO(text = ''): DynamicActivityItemVO[] {
    if (!text) return [];
    return text.split(';').map((entry) => {
      const [id, icon = '', name = '', desc = ''] = entry.split('#');
      return { itemRefId: Number(id), icon, name, desc };
    });
  }

  addDyItemVO(text?: string): void {
    this.state.patch(this.toDynamicActivityItemVO(text));
  }

  removeDyItemVO(items: readonly DynamicActivityItemVO[] = []): void {
    this.state.drop(items.map(({ itemRefId }) => itemRefId));
  }

  removeDyItemVOByStr(text?: string): void {
    this.removeDyItemVO(this.toDynamicActivityItemVO(text));
  }

  getDyItemVOById = (itemId: number): DynamicActivityItemVO | null => this.state.get(itemId) ?? null;
}
