export enum eBUILDING_TUPE {
  shop = 2,
}

export enum eBUILDING_INDUSTRY_STATE {
  notUnlock = 0,
  canUnlock = 1,
  isUnlock = 2,
}

/** Number of workers to hire at once. */
export enum eBUILDING_WORKER_NUM {
  one = 1,
  tween = 10,
}

export enum eBUILDING_DIRECTION {
  left = 0,
  right = 1,
}

export enum eUP_AND_DOWN {
  up = 0,
  down = 1,
}

export enum eBUILDING_RANDOM_EVENT_TYP {
  choice = 1,
  talent = 2,
  thank = 3,
  marketing = 4,
}

export enum eEVENT_ITEM_TALENT_TYPE {
  building = 1,
  talent = 2,
  randomEvent = 3,
}
