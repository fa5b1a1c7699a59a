import type { Pair } from '#config/column/columns';
import { HeroArtifactLO, HeroArtifactUpgradeLO } from '#config/table/gear';
import { HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { toyRequests } from '#module/hero_artifact/toyRequests';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { nextToyTransform, transformedGifts } from '#rules/growth/toys';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { attributeRows, type Subject } from './Subject';

/** All attributes of a toy, including those for one kind of hero. */
const attributesOf = (code: number): readonly Pair[] => {
  const row = HeroArtifactLO.get(code);
  return [...readJson(row?.baseAttr), ...readJson(row?.exAttr)];
};

/** Toys that can be improved: those with all their stars. */
export const toySubject: Subject = {
  tab: '玩具@all',
  notice: NoticeType.ToyTransform,
  help: Feature.HeroArtifactUpSection,
  empty: ['还没有满星的玩具', '同名玩具可以用来升星'],

  isOpen: () => HeroArtifactModule.Ins.checkIsOpenTransform(),

  things: () =>
    [...HeroArtifactModule.Ins.artifactList]
      .filter(({ code }) => HeroArtifactLO.get(code)?.nextCode === 0)
      .sort((a, b) => b.level - a.level || b.code - a.code)
      .map((originData) => {
        const { code, uuid } = originData;
        return { type: EntityType.EEntityTypeHeroArtifact, code, uuid, num: 1, originData };
      }),

  treatmentOf(uuid) {
    const toy = HeroArtifactModule.Ins.getArtifact(uuid);
    if (!toy) return undefined;
    const { code, level } = toy;
    const next = nextToyTransform(code, level);
    const baseAttributes = attributesOf(code);
    const after = next && transformedGifts(baseAttributes, next.level);
    return {
      level,
      top: HeroArtifactUpgradeLO.store.length,
      attributes: attributeRows(transformedGifts(baseAttributes, level), after),
      ...(next && {
        action: '改 造',
        costs: readJson(next.costs),
        gate: toyRequests.gate,
        note: i18n('玩具的所有属性提升${0}%', next.attr),
      }),
    };
  },

  act: (uuid) => toyRequests.transform(uuid),
};
