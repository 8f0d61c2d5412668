import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { publicShops } from '#features/business/building/world/buildings';
import { attributeGroup, attributeName, attributeTypes } from '#features/partners/fight/AttributeRules';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { partnerAttributesOf, powerOf } from '#world/kit/partners';
import type { Player } from '#world/Player';

type Pair = readonly [name: string, client: number, server: number];

/** Compares values that client and server both calculate. Returns the differences. */
export const compareFormulas = (player: Player): string[] =>
  [...incomes(player), ...attributes(player)]
    .filter(([, client, server]) => client !== server)
    .map(([name, client, server]) => `${name}: ${client} in the client, ${server} on the server`);

const incomes = (player: Player): Pair[] =>
  publicShops(player).flatMap(({ baseInfo, makeMoneySpeed }) => {
    const shop = baseInfo?.refId ?? 0;
    if (!BuildingProxy.re.getIndustryInfoVO(shop)?.isOpen) return [];
    return [[`income of shop ${shop}`, FightUtil.getBuildingDollarProfit(shop), Number(makeMoneySpeed)]];
  });

const attributes = (player: Player): Pair[] =>
  TalentProxy.re.talentInfoVOs.flatMap(({ talentRefId: id }) => {
    FightUtil.forgetTalent(id);
    const values = FightUtil.getAllTalentFightAttributionVO(id);
    const known = partnerAttributesOf(player, id);
    return [
      [`power of partner ${id}`, FightUtil.getTalentPower(id), powerOf(player, id)] as const,
      ...attributeTypes.map((type) => {
        const own = values.getAttrValue(type) * (attributeGroup(type) === 'ratio' ? 10_000 : 1);
        return [
          `${attributeName(type)} of partner ${id}`,
          Math.floor(Number(own.toFixed(4))),
          known.get(type) ?? 0,
        ] as const;
      }),
    ];
  });
