import { CreepLO } from '#config/table/CreepLO';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { nameOf } from '#engine/assets/paths';
import { heroFigures } from '#framework/view/model/HeroDynamicModel';
import { loaderOf } from './loaderOf';
import { playTalk } from './playTalk';

/** The hero's row; for an enemy's code, the row of the hero whose looks the enemy has. */
const heroOf = (code: number): HeroLO | undefined =>
  HeroLO.get(code) ?? HeroLO.get(CreepLO.get(code)?.heroId ?? 0);

heroFigures.modelOf = (code) => {
  const hero = heroOf(code);
  return (hero && loaderOf({ code: hero.code })?.model) ?? '';
};

heroFigures.playVoice = (code, model) => {
  const name = nameOf(model);
  const look = code
    ? AvatarLO.get(heroOf(code)?.avatarCode ?? 0)
    : AvatarLO.store.getValues().find((row) => row.model === name);
  playTalk(look);
};
