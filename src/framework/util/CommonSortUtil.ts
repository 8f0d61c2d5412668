interface Sortable {
  getSortKey(): number;
  getSortKey1?(): number;
  getSortKey2?(): number;
}

/**
 * Sorts lists in place by numbers. `sortTwoKey` compares `getSortKey()` of the elements, then `getSortKey1()`. The
 * order is ascending, except for keys that are marked in `descending`. Equal elements keep their order.
 */
export class CommonSortUtil {
  static sortTwoKey<T extends Sortable>(list: T[], descending: readonly boolean[] = []): T[] {
    return sortByKeys(list, [(v) => v.getSortKey(), (v) => v.getSortKey1!()], descending);
  }

  static sortThreeKey<T extends Sortable>(list: T[], descending: readonly boolean[] = []): T[] {
    return sortByKeys(list, [(v) => v.getSortKey(), (v) => v.getSortKey1!(), (v) => v.getSortKey2!()], descending);
  }

  static sortKeyName<T>(list: T[], field: keyof T, descending = false): T[] {
    return sortByKeys(list, [(v) => v[field] as number], [descending]);
  }

  static sortKeyNameFunc<T>(list: T[], key: (value: T) => number, descending = false): T[] {
    return sortByKeys(list, [key], [descending]);
  }
}

function sortByKeys<T>(list: T[], keys: readonly ((value: T) => number)[], descending: readonly boolean[]): T[] {
  return list.sort((a, b) => {
    for (const [i, key] of keys.entries()) {
      const difference = key(a) - key(b);
      if (difference !== 0) return descending[i] ? -difference : difference;
    }
    return 0;
  });
}
