import { expect, it } from 'vitest';
import { functionOpenRef, getAwayRef } from '#data/ref/tables/tables';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { tableOf } from '../world/kit/tables';
import { play } from './driver/play';

await play();

const CLOSED = ['later', 'never'];

it('has a place behind each "go" button', () => {
  const functions = tableOf(functionOpenRef);
  const isClosed = (fnId: number): boolean => CLOSED.includes(functions.get(fnId)?.openCondition?.type ?? '');
  const nowhere = tableOf(getAwayRef).filter(
    ({ id, showJump, jumpClass }) => showJump === 1 && !isClosed(jumpClass) && !GetWayMgr.it.leads(id),
  );
  expect(nowhere.map(({ id, name }) => `${id} ${name}`)).toEqual([]);
});
