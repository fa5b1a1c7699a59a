import { isNeeded } from '#module/magical/food';
import { MagicalModule } from '#module/magical/MagicalModule';
import { magicalRequests } from '#module/magical/magicalRequests';
import { leastFirst } from '#module/magical/order';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { topStar } from '#rules/growth/magicals';
import {
  dueReform,
  isOffered,
  offeringOf,
  type Reform,
  ReformStep,
  reformAttributes,
  reformLevelRow,
  reformSectionRow,
  reformStarRow,
} from '#rules/growth/reforms';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { attributeRows, type Subject, type Thing } from './Subject';

type Magical = Magical_GameDef_S2C;

const thingOf = (originData: Magical): Thing => ({
  type: EntityType.EEntityTypeMagical,
  code: originData.code,
  uuid: originData.uuid,
  num: 1,
  originData,
});

/** Artifacts that the step to the next section consumes: the least valuable ones that no hero needs. */
function offeringFor({ uuid, code, reformSection = 0 }: Magical) {
  const wanted = offeringOf(reformSectionRow(code, reformSection + 1));
  const need = wanted.reduce((sum, [, , num]) => sum + num, 0);
  const things = [...MagicalModule.Ins.uuid2MagicalMap.values()]
    .filter((other) => other.uuid !== uuid && !other.reformLevel && !isNeeded(other))
    .filter((other) => isOffered(wanted, other.code, other.starLevel))
    .sort(leastFirst)
    .slice(0, need)
    .map(thingOf);
  return { things, need };
}

function reformAfter(record: Magical, step: ReformStep): Reform {
  const { reformLevel = 0, reformSection = 0, reformStar = 0 } = record;
  if (step === ReformStep.Section) return { reformLevel, reformSection: reformSection + 1, reformStar };
  if (step === ReformStep.Star) return { reformLevel, reformSection, reformStar: reformStar + 1 };
  return { reformLevel: reformLevel + 1, reformSection, reformStar };
}

const topLevel = (code: number): number => {
  let level = 0;
  while (reformLevelRow(code, level + 1)) level++;
  return level;
};

/** Magic artifacts that can be improved: those with all their stars. */
export const magicalSubject: Subject = {
  tab: '神器@all',
  notice: NoticeType.EnergyTransform,
  help: Feature.HeroArtifactUpSection,
  empty: ['还没有满星的神器', '红色品质的神器可以升星'],

  isOpen: () => MagicalModule.Ins.checkIsOpenTransform(),

  things: () =>
    [...MagicalModule.Ins.uuid2MagicalMap.values()]
      .filter(({ code, starLevel = 0 }) => starLevel >= topStar() && reformLevelRow(code, 1))
      .sort((a, b) => b.reformLevel - a.reformLevel || leastFirst(b, a))
      .map(thingOf),

  treatmentOf(uuid) {
    const record = MagicalModule.Ins.getMagical(uuid);
    if (!record) return undefined;
    const { code, reformLevel: level = 0, reformStar = 0 } = record;
    const step = dueReform(code, record);
    const now = reformAttributes(code, record);
    const base = { level, top: topLevel(code) };
    if (!step) return { ...base, attributes: attributeRows(now) };
    const attributes = attributeRows(now, reformAttributes(code, reformAfter(record, step)));
    if (step === ReformStep.Section) {
      return { ...base, attributes, action: '突 破', offering: offeringFor(record) };
    }
    if (step === ReformStep.Level) {
      return {
        ...base,
        attributes,
        action: '改 造',
        costs: readJson(reformLevelRow(code, level + 1)?.costs),
        gate: magicalRequests.gate,
      };
    }
    const star = reformStarRow(reformStar + 1);
    const note = i18n('神器的所有属性提升${0}%', star?.attr ?? 0);
    return { ...base, attributes, note, action: '升 星', costs: readJson(star?.costs) };
  },

  act(uuid, { offering }) {
    const record = MagicalModule.Ins.getMagical(uuid);
    const step = record && dueReform(record.code, record);
    if (!step) return;
    const spent = (offering?.things ?? []).map((thing) => thing.uuid);
    magicalRequests.reform(uuid, step, spent);
  },
};
