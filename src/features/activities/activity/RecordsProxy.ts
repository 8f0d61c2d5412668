import { BaseProxy } from '#framework/facade/BaseProxy';

/** The proxy of an activity: all that it knows are its records. */
export abstract class RecordsProxy extends BaseProxy {
  abstract readonly records: { clear(): void };

  override clear(): void {
    this.records.clear();
  }
}
