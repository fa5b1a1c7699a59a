import { HeroArtifactLO } from '#config/table/gear';
import * as HeroArtifactProto from '#proxy/proto/HeroArtifactProto';
import { enrich } from '../game/dev/richPlayer';
import { type Amount, entityKinds, give } from '../game/entities';
import {
  allToys,
  claimToyPoint,
  putOnToy,
  raiseToy,
  TOY,
  toyGifts,
  toyInfo,
  toyKind,
  toyLessons,
  toys,
  transformToy,
} from '../game/gear/toys';
import { handlers } from '../game/handlers';
import { addToHeroes, teachHeroes } from '../game/heroes/hero';
import { mainTeamOf } from '../game/heroes/state';

entityKinds[TOY] = toyKind;
addToHeroes(toyGifts);
teachHeroes(toyLessons);

/** Players who start with everything have toys of every form but the highest. Their first heroes hold one. */
enrich('HeroArtifact', (player) => {
  if (toys.listOf(player).length) return;
  const forms = HeroArtifactLO.store.getValues().filter(({ nextCode }) => nextCode);
  give(
    player,
    forms.map(({ code, sectionLevel }): Amount => [TOY, code, Math.max(1, 4 - sectionLevel)]),
  );
  const team = mainTeamOf(player);
  const best = toys.listOf(player).filter(({ code }) => HeroArtifactLO.get(code)?.sectionLevel === 2);
  team.slice(0, 3).forEach(({ uuid }, place) => {
    const toy = best.at(-1 - 2 * place);
    if (toy) putOnToy(player, toy.uuid, uuid);
  });
});

export default handlers(HeroArtifactProto, {
  GetHeroArtifactInfo: allToys,
  HeroArtifactPutOn: (player, { uuid, heroUuid }) => putOnToy(player, uuid, heroUuid),
  HeroArtifactPutDown: (player, { uuid }) => ({ artifactList: [toyInfo(toys.putDown(player, uuid))] }),
  HeroArtifactUpStar: (player, { uuid }) => raiseToy(player, uuid),
  HeroArtifactTransform: (player, { uuid }) => transformToy(player, uuid),
  GetHeroArtifactStarPoint: (player, { code }) => claimToyPoint(player, code),
});
