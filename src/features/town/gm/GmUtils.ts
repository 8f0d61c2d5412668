import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { Vector } from '#framework/util/Vector';

type ItemRow = ReturnType<typeof ItemRefMgr.it.getItemRefsAll>[number];

/** All items, and what a tester's commands look like. */
export class GmUtils {
  static gmList = Vector.create<ItemRow[]>();
  private static _items: readonly ItemRow[] = [];

  static setTypeList(): void {
    GmUtils._items = ItemRefMgr.it.getItemRefsAll();
    GmUtils.gmList = Vector.create();
    for (const row of GmUtils._items) {
      const known = GmUtils.gmList.get(row.type);
      if (known) known.push(row);
      else GmUtils.gmList.set(row.type, [row]);
    }
  }

  /** Below 0: of all types. */
  static getTypeList(type: number | string): readonly ItemRow[] | null {
    return Number(type) < 0 ? GmUtils._items : GmUtils.gmList.get(type);
  }

  /** By its id, or by a pattern or piece of its name. */
  static getNameList(text: string): readonly ItemRow[] {
    const id = Number(text);
    if (id) return GmUtils._items.filter(({ refId }) => refId === id);
    const pattern = patternOf(text);
    return GmUtils._items.filter(({ name }) => (pattern ? pattern.test(name) : name.includes(text)));
  }

  static addItemGm(id: number): string {
    return `addItem,${id},1`;
  }

  static addMonsterGm(id: number): string {
    return `starUp,${id}`;
  }

  static combinationItemGm(id: number): string {
    return `1_${id}_1`;
  }
}

/** Nothing where the text makes none, such as "(". */
function patternOf(text: string): RegExp | null {
  try {
    return new RegExp(text);
  } catch {
    return null;
  }
}
