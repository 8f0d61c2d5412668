import { EActorType } from '#kit/map/actor/Actor';
import { ActorFactory } from '#kit/map/actor/ActorFactory';
import type { Feature } from '#platform/Feature';
import { ActorIndustry } from './ActorIndustry';

export const industryFeature: Feature = {
  plug: () => ActorFactory.register(EActorType.Industry, ActorIndustry),
};
