import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { stage } from '#engine/Stage';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { PositionVO } from '#features/business/building/IndustryInfoVO';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { eEVENT_ITEM_TALENT_TYPE, eUP_AND_DOWN } from '#framework/enums/buildings';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { setUpViews } from '#tests/driver/setUpViews';
import { TalentProxy } from '../../TalentProxy';
import { ItemTalentBox } from './ItemTalentBox';

const LI = 101;
const { building, talent } = eEVENT_ITEM_TALENT_TYPE;

let box: ItemTalentBox;

const place = (more: Partial<PositionVO>): PositionVO => Object.assign(new PositionVO(2), more);
const looks = () => ({
  head: box.imgItem.visible,
  plus: box.aniAdd.visible,
  profit: box.imgNameBg.visible,
  note: box.labLevelUnlock.text,
});

beforeAll(setUpViews);
beforeEach(() => {
  registerProxies([TalentProxy, BuildingProxy, IndustryProxy]);
  box = stage.addChild(new ItemTalentBox());
  box.industryRefId = 1;
});

it.each([
  ['vacant in a shop', () => box.setData(place({}), building), { head: false, plus: true, profit: false, note: '' }],
  [
    'locked in a shop',
    () => box.setData(place({ unlock: false, notUnlockString: '5级开放' }), building),
    { head: false, plus: false, profit: false, note: '5级开放' },
  ],
  [
    'partner who works in a shop',
    () => box.setData(place({ refId: LI }), talent),
    { head: true, plus: false, profit: true, note: '' },
  ],
  ['partner in a team', () => box.setSuperFactory(LI, 0), { head: true, plus: false, profit: false, note: '' }],
  ['vacant in a team', () => box.setMyTalentInfo(-2), { head: false, plus: true, profit: false, note: '' }],
  ['no partner to show', () => box.setBaseTalentInfo(0, 0), { head: false, plus: false, profit: false, note: '' }],
])('displays the state of a partner box: %s', (_, fill, expected) => {
  fill();
  expect(looks()).toEqual(expected);
});

it('explains locked shop positions, and adds or removes partners, when tapped', () => {
  const showTips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
  const send = vi.spyOn(BuildingProxy.re, 'sendIndustryTalentOpera').mockResolvedValue();
  const appoint = vi.fn();
  box.appoint = appoint;
  box.setData(place({ unlock: false, notUnlockString: '5级开放' }), building);
  box.event('click');
  expect([showTips.mock.calls.flat(), appoint.mock.calls]).toEqual([['5级开放'], []]);
  box.setData(place({}), building);
  box.event('click');
  expect(appoint.mock.calls.flat()).toEqual([place({})]);
  box.setData(place({ refId: LI }), talent);
  box.event('click');
  expect(send.mock.calls).toEqual([[1, { index: 2, refId: LI }, eUP_AND_DOWN.down]]);
});

it('shrinks a pressed partner box only if a tap has an effect', () => {
  const gives = [
    () => box.setBaseTalentInfo(LI, 0),
    () => box.setData(place({}), talent),
    () => box.setData(place({ refId: LI }), talent),
    () => box.setData(place({ unlock: false }), talent),
  ].map((fill) => {
    fill();
    return box.givesWay;
  });
  expect(gives).toEqual([false, false, true, true]);
});
