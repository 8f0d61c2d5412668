import { beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { stage } from '#engine/Stage';
import { nodeClasses } from '#engine/scene/classes';
import { packSkeleton, serveSkeletons } from '#engine/skeleton/fixture';
import type { Skeleton } from '#engine/skeleton/Skeleton';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { controls } from '#ui/controls';
import { type Actor, type ActorVO, EActorType } from './Actor';
import { ActorFactory } from './ActorFactory';
import {
  ActionBehavior,
  ActionEndBehavior,
  type BaseBehavior,
  CheckOutBehavior,
  DialogueBehavior,
  EBehaviorType,
  MoveBehavior,
} from './behaviors';

nodeClasses.add(controls);

const WALK = 1000;
const animations = { idle: {}, walk: { bones: { root: { rotate: [{}, { time: WALK / 1000 }] } } } };
const finished: unknown[] = [];

async function actorOf(refId = 1): Promise<Actor> {
  let actor: Actor | null = null;
  await new Promise<unknown>((loadedCallback) => {
    const vo: ActorVO = { type: EActorType.Lead, refId, mediatorName: 'IndustryMain', loadedCallback };
    actor = ActorFactory.createActor(vo);
    stage.addChild(actor!);
  });
  return actor!;
}

const figureOf = (actor: Actor): Skeleton => actor.children[0] as Skeleton;

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  stage.destroyChildren();
  serveSkeletons({ 'effect/arena/q_yeqingmei.sk': packSkeleton({ bones: [{ name: 'root' }], animations }) });
  finished.length = 0;
  EventCenter.ED.offAll();
  EventCenter.ED.on(NotifyName.BehaviorFinish, null, (vo: unknown) => finished.push(vo));
});

describe('Actor', () => {
  it('moves an actor along a path and turns the figure in the direction of travel', async () => {
    const actor = await actorOf();
    actor.behaviorMgr.add(
      new MoveBehavior([
        { x: 130, y: 0 },
        { x: 130, y: 130 },
        { x: 0, y: 130 },
      ]),
    );
    const seen = [0, 1, 2].map(() => {
      clock.step(500);
      clock.step(500);
      return [Math.round(actor.x), Math.round(actor.y), figureOf(actor).scaleX, finished.length];
    });
    expect(seen).toEqual([
      [130, 0, 1, 0],
      [130, 130, -1, 0],
      [0, 130, -1, 1],
    ]);
    expect(finished).toEqual([actor.vo]);
  });

  it.each([[[]], [null]])('ends a walk without a path in the next frame: %j', async (path) => {
    const actor = await actorOf();
    const walkOn = (): void => actor.behaviorMgr.add(new MoveBehavior(path));
    EventCenter.ED.on(NotifyName.BehaviorFinish, null, walkOn);
    walkOn();
    expect(finished).toHaveLength(0);
    clock.step(16);
    clock.step(16);
    expect(finished).toHaveLength(2);
  });

  it.each<[string, BaseBehavior, number]>([
    ['talking', new DialogueBehavior('你好'), 3000],
    ['paying', new CheckOutBehavior(), 4000],
    ['acting', new ActionBehavior('chifan', '好吃'), 10_000],
    ['returning to idle', new ActionEndBehavior(), 1000],
  ])('finishes a timed behaviour exactly once: %s', async (_, behavior, length) => {
    const actor = await actorOf();
    actor.behaviorMgr.add(behavior);
    clock.step(length - 1001);
    clock.step(1000);
    expect(finished).toHaveLength(0);
    clock.step(1);
    clock.step(20_000);
    expect(finished).toHaveLength(1);
    expect(actor.children).toHaveLength(1);
  });

  it('ignores a new behaviour while one of the same type is running', async () => {
    const actor = await actorOf();
    actor.behaviorMgr.add(new DialogueBehavior('一'));
    clock.step(2000);
    actor.behaviorMgr.add(new DialogueBehavior('二'));
    clock.step(1000);
    expect(finished).toHaveLength(1);
    actor.behaviorMgr.add(new DialogueBehavior('三'));
    expect(actor.behaviorMgr.curType).toBe(EBehaviorType.Dialogue);
    actor.behaviorMgr.add(new CheckOutBehavior());
    actor.behaviorMgr.add(new ActionBehavior('chifan'));
    actor.destroy();
    actor.behaviorMgr.add(new DialogueBehavior('四'));
    for (let second = 0; second < 20; second++) clock.step(1000);
    expect(finished).toHaveLength(1);
  });

  it("loads an actor's skeleton even if another actor that shares it is destroyed", async () => {
    loader.clear('effect/arena/q_yeqingmei.sk');
    const vo = { type: EActorType.Lead, refId: 1, mediatorName: '' };
    const gone = ActorFactory.createActor({ ...vo });
    const appeared = actorOf();
    gone!.destroy();
    expect(figureOf(await appeared).isLoaded).toBe(true);
  });

  it('plays the walk animation if the skeleton loads after the walk has begun', async () => {
    loader.clear('effect/arena/q_yeqingmei.sk');
    const actor = stage.addChild(ActorFactory.createActor({ type: EActorType.Lead, refId: 1, mediatorName: '' })!);
    actor.pos(130, 0);
    actor.behaviorMgr.add(new MoveBehavior([{ x: 0, y: 0 }]));
    clock.step(500);
    await loader.idle();
    const figure = figureOf(actor);
    expect([figure.isLoaded, figure.duration, figure.scaleX]).toEqual([true, WALK, -1]);
  });

  it('frees the skeleton file when the last actor that uses it is destroyed', async () => {
    const [one, two] = [await actorOf(), await actorOf()];
    const path = one.getUrl();
    one.destroy();
    expect(loader.get(path)).not.toBeNull();
    two.destroy();
    expect(loader.get(path)).toBeNull();
  });
});
