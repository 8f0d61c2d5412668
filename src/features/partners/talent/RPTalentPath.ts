import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';

type Step = string | number;

const below =
  (parent: (...ids: never[]) => string, step: string) =>
  (id: Step = ''): string =>
    RPPathMgr.p2(parent(), `${step}${id}`);

const basePath = (): string => RPPathMgr.fnId(eOpenRefId.talent);
const bookBasePath = below(basePath, 'checkBookRedPoint');
const zodiacBasePath = below(basePath, 'btnGuard');
const talentBasePath = below(basePath, 'talentTag');
const talentFreeBasePath = below(talentBasePath, 'FreeTag');
const talentPath = below(talentBasePath, 'talent');
/** Creates a function that returns the path of a partner's badge, such as the badge for a possible level upgrade. */
const belowPartner =
  (...steps: readonly string[]) =>
  (talent: Step): string =>
    [talentPath(talent), ...steps].join('.');

/** Paths in the tree of badges (red dots), such as "RP_301.talentTag.talent101" for a partner's badge. */
export const RPTalentPath = {
  basePath,
  bookBasePath,
  bookBaseCountryPath: below(bookBasePath, 'bookTag'),
  bookCountryTagPath: (country: Step): string => RPPathMgr.p3(bookBasePath(), 'bookTag', `book${country}`),
  bookCountryTalentPath: (country: Step, talent: Step): string =>
    RPPathMgr.p4(bookBasePath(), 'bookTag', `book${country}`, `book${talent}`),
  zodiacBasePath,
  zodiacItemPath: below(zodiacBasePath, 'zodiacItem_'),
  zodiacCountryPath: (zodiac: Step, country: Step): string =>
    RPPathMgr.p3(zodiacBasePath(), `zodiacItem_${zodiac}`, `zodiacCountry_${country}`),
  talentBasePath,
  talentFreeBasePath,
  talentFreePath: below(talentFreeBasePath, 'free'),
  talentPath,
  talentOnBattleLevelUpPath: belowPartner('level'),
  talentOnBattleBaseSkillPath: belowPartner('skill'),
  talentOnBattleSkillPath: (talent: Step, skill: Step): string => belowPartner('skill', `skill${skill}`)(talent),
  talentOnBattleTrainingPath: belowPartner('training'),
  talentOnBattleBaseStarPath: belowPartner('starTag'),
  talentOnBattleStarPath: belowPartner('starTag', 'star'),
  talentOnBattleBasePotentialPath: belowPartner('potentialTag'),
  talentAureolePath: belowPartner('aureole'),
  talentAureoleLevelUpPath: belowPartner('aureole', 'level'),
  talentOnBattleVehiclePath: belowPartner('talentVehicle'),
  talentOnBattlePetPath: belowPartner('talentPet'),
} as const;
