/*
 * Simulates an established player, who works through a fixed list of steps in short sessions. A
 * session makes one or more passes over the inherited growth and places steps, followed by
 * laterSteps, and repeats each unlocked step until it reports nothing to do or the time is up. A
 * step in laterSteps resolves to an object for progress or to null for none; the inherited did
 * turns this into a boolean and advances the simulated clock on success. A step must therefore end
 * in null or use up time, or its loop would not end. Between sessions, the class remembers only
 * the use of features and the rewards; the steps look up the current state anew on each call.
 */
import { poolInfoRef } from '#data/ref/tables/tables';
import { superFactoryRef } from '#features/business/superFactory/tables';
import { guildFeastTaskRef } from '#features/guilds/guildFeast/tables';
import { JI_JI, XIN_QING } from '#features/theatre/buildingStar/BuildingStarRules';
import { buildingStarPlayDifficultyRef, buildingStarPlayStageRef } from '#features/theatre/buildingStar/tables';
import { farmSeedRef } from '#features/trade/farm/tables';
import { bestTeam } from '#features/trade/stall/StallRules';
import { partnerIdsAtStalls } from '#features/trade/stall/world/stalls/holdings';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eState } from '#framework/enums/investment';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdItemType, TaskState, WishTreeCostType } from '#protocol/net';
import type { ReqCode } from '#protocol/pairs';
import { runningRounds } from '../kit/activity/rounds';
import { BASE_CLOTHES } from '../kit/clothes';
import { friendsOf } from '../kit/friends';
import { DIAMONDS, items, ownedCount, resolveGoods } from '../kit/goods';
import { guildOf } from '../kit/guilds';
import { powerOf, talentsOf } from '../kit/partners';
import { loadRows } from '../kit/tables';
import { type Attempt, type FeatureStep, firstSuccess, numbersUpTo } from './Newcomer';
import { UpgradingPlayer } from './UpgradingPlayer';

/**
 * In seconds, the unit of now. A step that goes through did takes 6 seconds by default, so a
 * session has room for about 100 of them.
 */
const TEN_MINUTES = 600;
/**
 * Number of times that the player goes through all game features in a session. Rewards from one feature may be needed
 * in another.
 */
const PASSES = 2;
/** Ids of lottery pools. */
const [EGGS, WISHES, MOONLIGHT, RECRUITS, GUESTS] = [4, 1, 2, 5, 6];
/**
 * Stocks of these goods steer two steps: title deeds decide whether the player enters the arena,
 * and likes decide whether to rate an outfit or ask for the like reward.
 */
const [TITLE_DEED, LIKE] = [100026, 100072];
/** The player only pays for lotteries with diamonds while owning more diamonds than this. */
const MIN_DIAMONDS = 1500;
/**
 * From this number of friends on, the player sends no more applications.
 */
const MAX_FRIENDS = 10;
/**
 * Number of partners in each factory. The factory with refId n gets the nth block of this size
 * from the partner list, so no two factories share a partner.
 */
const FACTORY_TEAM = 5;

/**
 * The order of rows matters: farm reads this table backwards to try the most expensive seeds
 * first, so it must be sorted by ascending price.
 */
const seeds = loadRows(farmSeedRef);
const pools = loadRows(poolInfoRef);
const factories = loadRows(superFactoryRef);
/**
 * The order of rows matters here too: playTheatre goes through the roles from last to first to try
 * the largest one first.
 */
const roles = loadRows(buildingStarPlayDifficultyRef);
/**
 * An act is identified by refId, difficulty and stageId together; playAct has to compare all
 * three.
 */
const acts = loadRows(buildingStarPlayStageRef);
const dishes = loadRows(guildFeastTaskRef);
const flowers = items.filter(({ type }) => type === CmdItemType.friendFlower);

/** Requests that bring a reward in an activity, by the activity's type: request code and parameters. */
const ACTIVITY_GIFTS: Readonly<Partial<Record<CmdEnumActivityType, readonly [code: ReqCode, body: object]>>> = {
  [CmdEnumActivityType.EasyPassActivity]: [CmdCode.DynamicEasyPassTakeLevelReward, { level: 0 }],
  [CmdEnumActivityType.DyLimitRewardActivity]: [CmdCode.DyLimitRewardActivityReward, { refId: 0 }],
  [CmdEnumActivityType.CyclicityActivity]: [CmdCode.CyclicityActivitySummon, { count: 1 }],
};
/** Requests for tasks in activities: `info` lists the tasks, `claim` claims the reward of a completed task. */
const ACTIVITY_TASKS: readonly (readonly [info: ReqCode, claim: ReqCode])[] = [
  [CmdCode.SevenDayActivityInfo, CmdCode.SevenDayActivityTaskReward],
  [CmdCode.CyclicityActivityInfo, CmdCode.CyclicityActivityTakeTaskReward],
  [CmdCode.SevenHappyInfo, CmdCode.SevenHappyTakeTaskReward],
  [CmdCode.ClothesShowInfo, CmdCode.ClothesShowTakeTaskReward],
  [CmdCode.DyGuildMassTaskInfo, CmdCode.DyGuildMassTaskReward],
  [CmdCode.BuildingStarTaskInfo, CmdCode.BuildingStarTaskReward],
  [CmdCode.PetActivityInfo, CmdCode.PetActivityTakeTaskReward],
];

/** Simulates a player who uses all unlocked game features, in sessions of up to ten minutes. */
export class RegularPlayer extends UpgradingPlayer {
  /**
   * Use of each game feature, by the feature's id: `opened` is the day on which the player first found the feature
   * unlocked, `last` the last day on which there was something to do.
   */
  readonly known = new Map<number, { readonly opened: number; last: number }>();

  /** Simulates a session: plays until nothing is left to do, for ten minutes at most. */
  async visit(): Promise<{ readonly rewards: number; readonly seconds: number }> {
    // The list of rewards grows over the player's whole life, so its length at the start is kept
    // and subtracted at the end to count this session's rewards only.
    const { player, world } = this;
    const [start, before] = [this.now, this.rewards.length];
    world.events.emit('entered', player);
    // A second pass takes place only if the first one used some time and left some over. Both
    // passes share the same end time, so the second doesn't extend the session.
    for (let round = 0; round < PASSES && (await this.useAllFeatures(start + TEN_MINUTES)); round++);
    // Set after the passes, because these advance the clock: the time must be that of the
    // session's end, not its start.
    player.record.offlineTime = world.clock.now();
    return { rewards: this.rewards.length - before, seconds: this.now - start };
  }

  /**
   * Uses each unlocked game feature as long as it offers something. Resolves to false if there was nothing to do, or if
   * the time is up.
   */
  private async useAllFeatures(end: number): Promise<boolean> {
    // Time doubles as the sign of progress, because successful steps advance the clock. The
    // comparison at the end needs this starting value.
    const start = this.now;
    const today = this.world.clock.dayOf();
    // Earlier steps get the first chance at the session's time and at goods that several steps
    // spend, so moving a step changes how the player develops.
    for (const [fnId, visit] of [...this.growth, ...this.places, ...this.laterSteps]) {
      // Checked when the step's turn comes, not once per session. A feature that an earlier step
      // unlocks is thus used in the same pass; one that is unlocked after its turn has to wait for
      // another pass.
      if (!this.has(fnId)) continue;
      // Steps with the same feature id, such as the four for friends, share one entry, and success
      // in one of them updates it for all. For a new entry, last starts as the day of discovery,
      // even if no step succeeds that day.
      const place = this.known.get(fnId) ?? { opened: today, last: today };
      this.known.set(fnId, place);
      // The time is checked before a step, not during it: a step of 6 seconds that starts 598
      // seconds into the session still finishes, at 604.
      while (this.now < end && (await visit())) place.last = today;
    }
    return this.now > start && this.now < end;
  }

  /**
   * Must stay above laterSteps: class fields are initialized in order, and the initializer of
   * laterSteps already calls this function. The wrapped act runs only when the step is visited.
   */
  private step = (fnId: number, act: () => Attempt): FeatureStep => [fnId, () => this.did(act())];

  /** Actions in game features that the player uses after the first hour. */
  private readonly laterSteps: readonly FeatureStep[] = [
    this.step(eOpenRefId.industry, () => this.followMainTask()),
    this.step(eOpenRefId.main, () => this.goOnInStory()),
    this.step(eOpenRefId.email, () => this.claimReward(CmdCode.EmailReceive)),
    this.step(eOpenRefId.weekendReward, () =>
      firstSuccess(numbersUpTo(3), (sort) => this.act(CmdCode.WeekendRewardTake, { sort })),
    ),
    this.step(eOpenRefId.giftExpress, () =>
      firstSuccess(numbersUpTo(4), (signForRefId) => this.act(CmdCode.GlobalTalentSignFor, { signForRefId })),
    ),
    this.step(eOpenRefId.sevenDayActivity, () => this.playActivities()),
    this.step(eOpenRefId.friend, () => this.act(CmdCode.FriendRewardGift, { playerId: 0 })),
    this.step(eOpenRefId.friend, () => this.act(CmdCode.FriendSendGift, { playerId: 0 })),
    this.step(eOpenRefId.friend, () => firstSuccess(flowers, ({ refId }) => this.giveFlowers(refId))),
    this.step(eOpenRefId.friend, () => this.findFriends()),
    this.step(eOpenRefId.guild, () => this.workForGuild()),
    this.step(eOpenRefId.supper, () => this.produce()),
    this.step(eOpenRefId.FashionCompetition, () => this.likeOutfit()),
    this.step(eOpenRefId.globalTalent, () => this.sendCityGifts()),
    this.step(eOpenRefId.arena, () => this.playArena()),
    this.step(eOpenRefId.rank, () =>
      firstSuccess(numbersUpTo(40), (type) => this.act(CmdCode.RankDailyReward, { type })),
    ),
    this.step(eOpenRefId.stall, () => this.attackStall()),
    this.step(eOpenRefId.investor, () => this.invest()),
    this.step(eOpenRefId.petLottery, () => this.drawFrom(EGGS)),
    this.step(eOpenRefId.talentRecruit, async () => (await this.drawFrom(GUESTS)) ?? this.drawFrom(RECRUITS)),
    this.step(eOpenRefId.SilkRoad, () => this.trade()),
    this.step(eOpenRefId.BuildingStar, () => this.playTheatre()),
    this.step(eOpenRefId.fashionShow, () => this.showSuits()),
    this.step(eOpenRefId.wishTree, async () => (await this.drawFrom(WISHES)) ?? this.drawFrom(MOONLIGHT)),
    this.step(eOpenRefId.farm, () => this.farm()),
    this.step(eOpenRefId.spokesman, () => this.act(CmdCode.SpokesmanWish)),
  ];

  /** Sends a request. Resolves to null if the server refuses the request, or if the response contains no reward. */
  private async claimReward<C extends ReqCode>(code: C, body: object = {}): Attempt {
    // The inherited act records a reward by adding to the list, so a longer list shows that this
    // response contained one. An accepted but empty response becomes null; otherwise the step
    // would count as progress and be repeated until the time is up.
    const before = this.rewards.length;
    const answer = await this.act(code, body as never);
    return this.rewards.length > before ? answer : null;
  }

  private async followMainTask(): Attempt {
    const main = await this.mainTask();
    // claim and work resolve to booleans, but a step needs an object or null, so the empty object
    // merely stands for success. An achieved task is claimed first; work starts only if there was
    // nothing to claim.
    return main && ((await this.claim([main])) || (await this.work(main))) ? {} : null;
  }

  /**
   * Draws from a lottery: once if a draw is free of charge, else ten times if the player has many diamonds, else once
   * if the player has a ticket.
   */
  private async drawFrom(refId: number): Attempt {
    const { FreeSummon, OnceSummon, TenSummon } = WishTreeCostType;
    const draw = (costType: WishTreeCostType): Attempt => this.act(CmdCode.WishTree, { refId, costType });
    const free = await draw(FreeSummon);
    if (free) return free;
    // The limit is exclusive: with exactly 1500 diamonds, the player looks for a ticket instead.
    // Above it, the result of the tenfold draw is final, so a refusal gives null without trying a
    // ticket.
    if (ownedCount(this.player, DIAMONDS) > MIN_DIAMONDS) return draw(TenSummon);
    return this.hasTicketFor(refId) ? draw(OnceSummon) : null;
  }

  /** Whether the player can pay for a draw with a ticket or another item instead of diamonds. */
  private hasTicketFor(refId: number): boolean {
    const { callVoucher, oncePrice } = pools.get(refId)!;
    const [price] = resolveGoods(oncePrice);
    const has = (id: number, count = 1): boolean => ownedCount(this.player, id) >= count;
    // A voucher id of 0 means that the pool has no voucher. Then the price of a single draw
    // counts, unless it is in diamonds: a price of 3 pieces of another item needs at least 3 in
    // stock, while a price in diamonds gives false however many the player owns.
    return (callVoucher > 0 && has(callVoucher)) || (price!.id !== DIAMONDS && has(price!.id, price!.count));
  }

  private async playActivities(): Attempt {
    for (const { activityId, type } of runningRounds(this.player)) {
      // Activity types without an entry give an undefined code, which skips the request and moves
      // on to the next round. The activity's id is added here because the table holds only the
      // fixed parameters.
      const [code, body] = ACTIVITY_GIFTS[type] ?? [];
      const gift = code && (await this.act(code, { activityId, ...body } as never));
      if (gift) return gift;
    }
    return firstSuccess(ACTIVITY_TASKS, async ([info, claim]) => {
      const answer = (await this.act(info)) ?? {};
      // The responses keep their tasks in differently named fields, so all values are merged into
      // one list, with arrays flattened by one level. Other values end up in it too, even null,
      // hence the optional access when searching for a completed task.
      const tasks: any[] = Object.values(answer).flat();
      const ready = tasks.find((task) => task?.state === TaskState.Achieved);
      const refId = ready?.taskRefId ?? ready?.refId;
      // The task's id goes out under both names, so that one call serves every pair in the table.
      // Without a completed task, null lets firstSuccess go on to the next pair.
      return refId ? this.act(claim, { refId, taskRefId: refId } as never) : null;
    });
  }

  private async workForGuild(): Attempt {
    if (!guildOf(this.player)) return this.act(CmdCode.GuildApply, { guildId: 0 });
    // The chain stops at the first request that succeeds, so each visit does one thing and costs
    // the time of one action. The caller's loop comes back for the rest, starting again from the
    // top.
    return (
      (await this.act(CmdCode.GuildConstruct, { refId: 1 })) ??
      (await firstSuccess(numbersUpTo(5), (refId) => this.act(CmdCode.GuildConstructBoxReward, { refId }))) ??
      (await this.act(CmdCode.GuildBossBattle, { isFast: false })) ??
      (await firstSuccess(dishes, ({ itemId }) => this.donateToFeast(itemId))) ??
      (await firstSuccess(numbersUpTo(4), (refId) => this.act(CmdCode.GuildFeastDonateCount, { refId }))) ??
      (await this.act(CmdCode.GuildPublicityTypeChoose, { type: 2 })) ??
      this.act(CmdCode.GuildPublicityStart, { isOneKey: false })
    );
  }

  private async likeOutfit(): Attempt {
    // The assertion relies on this request not being refused: act would resolve to null, and the
    // destructuring would throw and abort the session. The same goes for the other information
    // requests that are asserted in this way.
    const { baseInfo } = (await this.act(CmdCode.FashionCompetitionInfo))!;
    const clothingRefId = [...BASE_CLOTHES];
    if (baseInfo?.clothingRefId.length === 0) return this.act(CmdCode.FashionCompetitionDress, { clothingRefId });
    // Without likes to give away, the player asks for the like reward instead. If that is refused,
    // the step ends for this pass.
    if (ownedCount(this.player, LIKE) === 0) return this.act(CmdCode.FashionCompetitionLikeReward);
    await this.act(CmdCode.FashionCompetitionQuery);
    return this.act(CmdCode.FashionCompetitionLike, { type: 1, targetIndex: 0 });
  }

  /** Challenges the weakest higher-ranked opponent for a title deed. Keeps two title deeds for shop upgrades. */
  private async playArena(): Attempt {
    const purse = await this.act(CmdCode.ArenaTakeReward);
    if (purse || ownedCount(this.player, TITLE_DEED) <= 2) return purse;
    const own = (await this.act(CmdCode.ArenaInfo))!.vo!;
    const { items: rivals } = (await this.act(CmdCode.ArenaMatch, { refresh: true }))!;
    // A smaller rank number is a better rank. With an own rank of 50 and rivals at rank 40 with
    // power 900, rank 45 with power 700 and rank 60 with power 100, the last is dropped and the
    // one at rank 45 is challenged.
    const above = rivals
      .filter(({ currRank }) => currRank < own.currRank)
      .sort((a, b) => Number(a.power) - Number(b.power));
    return above[0] ? this.act(CmdCode.ArenaChallenge, { playerId: above[0].playerId }) : null;
  }

  /** Donates all of an ingredient to the guild's feast. */
  private async donateToFeast(itemRefId: number): Attempt {
    const count = ownedCount(this.player, itemRefId);
    // An ingredient that isn't in stock gives null without a request, so the search in
    // workForGuild moves on to the next dish.
    return count > 0 ? this.act(CmdCode.GuildFeastDonate, { itemRefId, count }) : null;
  }

  private async giveFlowers(kind: number): Attempt {
    const [friend] = friendsOf(this.player);
    const count = ownedCount(this.player, kind);
    // Only the first friend in the list receives flowers, and the whole stock of one kind goes out
    // in a single request.
    if (!friend || count === 0) return null;
    return this.act(CmdCode.ItemUse, { itemRefId: kind, useCount: count, extParams: `{id:${friend.id}}` });
  }

  private async findFriends(): Attempt {
    if (friendsOf(this.player).length >= MAX_FRIENDS) return null;
    const { list } = (await this.act(CmdCode.FriendRecommendList))!;
    return firstSuccess(list, ({ baseInfo }) => this.act(CmdCode.FriendApply, { playerId: baseInfo!.playerId }));
  }

  private async sendCityGifts(): Attempt {
    const { talents } = (await this.act(CmdCode.GlobalTalentList))!;
    return firstSuccess(talents, async ({ refId, levelVO }) => {
      // Level rewards come before gifts: at level 3, the rewards for levels 1, 2 and 3 are tried
      // in turn, and a gift follows only if all are refused. At level 0 the list is empty and the
      // gift is tried at once.
      const box = await firstSuccess(numbersUpTo(levelVO!.level), (one) =>
        this.act(CmdCode.GlobalTalentLevelReward, { refId, level: one }),
      );
      return box ?? this.act(CmdCode.GlobalTalentGift, { refId });
    });
  }

  private async showSuits(): Attempt {
    const earned = await this.act(CmdCode.ClothingSuitShowGainReward);
    // Putting on suits doesn't count as progress: the step still resolves to null, and the reward
    // is requested again only in the next pass or session.
    if (!earned) for (const type of numbersUpTo(3)) await this.act(CmdCode.ClothingSuitShowOneKeyPutOn, { type });
    return earned;
  }

  /**
   * Continues the player's theatre contract: plays the next act, or rests if the player's mood or enthusiasm is too
   * low. Without a contract, signs one or auditions for the largest possible role.
   */
  private async playTheatre(): Attempt {
    const { nowSignAuditionId: signed } = (await this.act(CmdCode.BuildingStarInfo))!;
    if (signed) return this.playAct(signed);
    return firstSuccess(numbersUpTo(4), async (auditionId) => {
      const contract = await this.act(CmdCode.BuildingStarCastSign, { auditionId });
      if (contract) return contract;
      return firstSuccess(roles.toReversed(), async ({ refId: difficultyRefId, clothingStageRefId }) => {
        const clothingRefId = this.bestFor(clothingStageRefId);
        const tryout = await this.act(CmdCode.BuildingStarAuditionStart, {
          auditionId,
          difficultyRefId,
          clothingRefId,
        });
        // A tryout without castInfo counts as a failure, so the search continues with the next
        // smaller role and, after the smallest, with the next audition.
        return tryout?.castInfo ?? null;
      });
    });
  }

  private async playAct(auditionId: number): Attempt {
    const { castInfos } = (await this.act(CmdCode.BuildingStarCastInfo))!;
    const { difficultyRefId, curStage, stages } = castInfos.find((one) => one.auditionId === auditionId)!;
    // A current stage other than 0 is an act that has already started, so it is resumed and not
    // started again. Otherwise the next act follows the listed ones: with 2 entries in stages, act
    // 3 is due.
    const stageId = curStage || stages.length + 1;
    const { type, difficulty } = roles.get(difficultyRefId)!;
    const act = acts.find((one) => one.refId === type && one.difficulty === difficulty && one.stageId === stageId)!;
    // A refused start is taken as a lack of mood or enthusiasm, so the player rests, which counts
    // as progress if accepted. The caller's loop then tries the same act again.
    if (!curStage && !(await this.act(CmdCode.BuildingStarCastStart, { auditionId, stageId })))
      return this.restFor(act);
    await this.act(CmdCode.BuildingStarCastProcess, { auditionId, chooseId: 2 });
    const clothingRefId = this.bestFor(act.clothingStageRefId);
    const played = await this.act(CmdCode.BuildingStarCastBattle, { auditionId, clothingRefId });
    // A battle without a star resolves to null although the request was accepted. This ends the
    // repetition in this pass instead of replaying a lost act until the time is up.
    return played?.info?.star ? played : null;
  }

  private restFor({ needMood, needActive }: (typeof acts)[number]): Attempt {
    const [bath, tea, drum] = [12, 22, 32];
    const mood = ownedCount(this.player, XIN_QING);
    const enthusiasm = ownedCount(this.player, JI_JI);
    // Mood takes priority: with a mood of 20 where 30 is needed, the choice is tea, even if
    // enthusiasm is short as well. The bath is for the case that both values suffice but the act
    // still couldn't start.
    return this.act(CmdCode.BuildingStarRest, { refId: mood < needMood ? tea : enthusiasm < needActive ? drum : bath });
  }

  private produce(): Attempt {
    return firstSuccess(factories, async ({ refId, product1: productId }) => {
      // Factory 1 gets the partners at positions 0 to 4, factory 2 those at 5 to 9. This needs
      // factory ids that count up from 1; with too few partners, the later teams are smaller or
      // empty.
      const talentRefId = this.partners.slice(FACTORY_TEAM * (refId - 1), FACTORY_TEAM * refId);
      const made = await this.act(CmdCode.SuperFactoryComplete, { refId, fastComplete: false });
      // Completing and starting are separate steps: after a completed production, the next visit
      // finds nothing to complete in this factory and starts it again.
      return made ?? this.act(CmdCode.SuperFactoryStart, { refId, talentRefId, productId });
    });
  }

  private async attackStall(): Attempt {
    const found = await this.act(CmdCode.KfStallSearch, { stallArenaRefId: 1 });
    const talents = talentsOf(this.player).map(({ talentRefId: id }) => ({
      talentRefId: id!,
      power: powerOf(this.player, id!),
    }));
    const talentRefId = bestTeam(talents, partnerIdsAtStalls(this.player));
    const stallRefId = found?.info?.stallRefId;
    return stallRefId ? this.act(CmdCode.StallBattle, { stallRefId, talentRefId }) : null;
  }

  /** Continues one of the player's investment projects, the most advanced project first. */
  private async invest(): Attempt {
    const { notAccepted, capitalInjection, endOfProject, listing } = eState;
    // This list serves two purposes: it selects the projects to request, and its order sets their
    // priority. Every state in it needs an entry in steps, or the lookup below would fail.
    const state = [listing, endOfProject, capitalInjection, notAccepted];
    const { info } = (await this.act(CmdCode.InvestmentList, { state }))!;
    const steps: Readonly<Record<number, (uniqueId: number) => Attempt>> = {
      [listing]: (myUniqueId) => this.act(CmdCode.InvestmentReward, { myUniqueId }),
      [endOfProject]: async (myUniqueId) => {
        const offers = (await this.act(CmdCode.InvestmentInWorld))?.info ?? [];
        return firstSuccess(offers, ({ baseInfo }) => {
          const targetUniqueId = baseInfo!.uniqueId;
          return this.act(CmdCode.InvestmentListingTogether, { myUniqueId, targetUniqueId, cooperation: true });
        });
      },
      // Each visit injects capital once. Only when the server refuses a further injection is the
      // project ended.
      [capitalInjection]: async (uniqueId) =>
        (await this.act(CmdCode.InvestmentInjection, { uniqueId })) ?? this.act(CmdCode.InvestmentEnd, { uniqueId }),
      [notAccepted]: (uniqueId) => this.act(CmdCode.InvestmentBegin, { uniqueId }),
    };
    // A smaller index means a higher priority, so a listed project (0) comes before one that isn't
    // accepted yet (3). If a project's step is refused, firstSuccess tries the next project.
    const furthest = info.toSorted((a, b) => state.indexOf(a.baseInfo!.state!) - state.indexOf(b.baseInfo!.state!));
    return firstSuccess(furthest, ({ baseInfo }) => steps[baseInfo!.state!]!(Number(baseInfo!.uniqueId)));
  }

  private async trade(): Attempt {
    await this.act(CmdCode.SilkRoadInfo);
    return this.act(CmdCode.SilkRoadOneKeyDeal, { localDeal: false });
  }

  /** Harvests the farm, unlocks a plot or plants the most expensive seeds: the first of these that is possible. */
  private async farm(): Attempt {
    const dearest = seeds.toReversed().filter(({ refId }) => ownedCount(this.player, refId) > 0);
    // One visit harvests, unlocks one plot or plants one plot. When planting, a kind of seed is
    // tried on all nine plots before the next cheaper kind gets a turn.
    return (
      (await this.act(CmdCode.FarmHarvest, { quick: true })) ??
      (await firstSuccess(numbersUpTo(9), (index) => this.act(CmdCode.FarmUnlockIndex, { index }))) ??
      firstSuccess(dearest, ({ refId: seedRefId }) =>
        firstSuccess(numbersUpTo(9), (index) => this.act(CmdCode.FarmPlantTree, { index, seedRefId })),
      )
    );
  }
}
