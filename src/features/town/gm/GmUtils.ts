import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { Vector } from '#framework/util/Vector';

type ItemRow = ReturnType<typeof ItemRefMgr.it.getItemRefsAll>[number];

/** Finds items for the testers' tools, and formats game master commands such as "addItem,100002,1". */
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

  /** Items of a type, or all items if `type` is negative. */
  static getTypeList(type: number | string): readonly ItemRow[] | null {
    return Number(type) < 0 ? GmUtils._items : GmUtils.gmList.get(type);
  }

  /** Returns the items with this id, or whose name contains the text or matches it as a regular expression. */
  static getNameList(text: string): readonly ItemRow[] {
    const id = Number(text);
    if (id) return GmUtils._items.filter(({ refId }) => refId === id);
    const pattern = parsePattern(text);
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

/** Returns `null` if the text is no valid regular expression, such as "(". */
function parsePattern(text: string): RegExp | null {
  try {
    return new RegExp(text);
  } catch {
    return null;
  }
}
