import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { EntityType } from '#proxy/proto/CommonProto';
import { BaseItem } from '../ui/item/BaseItem';

/** A hero at its place of the team, from 1 on. */
export interface PlacedHero extends EntityRecord {
  readonly pos: number;
  /** Set for another player's hero. */
  readonly playerId?: number;
  /** Feature whose formation contains the other player's hero; the main team by default. */
  readonly moduleId?: number;
}

/** Another player's heroes for a `HeroLine`. `moduleId`: see `PlacedHero`. */
export const lineOf = (
  playerId: number | undefined,
  heroes: Iterable<{ readonly code: number; readonly pos: number }> = [],
  moduleId?: number,
): PlacedHero[] =>
  Array.from(heroes, (originData) => {
    const { code, pos } = originData;
    return { type: EntityType.EEntityTypeHero, code, pos, playerId, moduleId, originData };
  });

export class HeroPlace extends BaseComponent {
  private readonly ui = this.parts({ hero: BaseItem, emptyMark: Node });

  show(record: EntityRecord | undefined): void {
    const { hero, emptyMark } = this.ui;
    emptyMark.active = !record;
    hero.node.active = record !== undefined;
    if (!record) return;
    hero.isShowNumLabel = false;
    hero.data = record;
  }
}

/** The five places of a team in a row, with a mark on the free ones. */
export class HeroLine extends BaseComponent {
  private readonly ui = this.parts({
    place1: HeroPlace,
    place2: HeroPlace,
    place3: HeroPlace,
    place4: HeroPlace,
    place5: HeroPlace,
  });

  set heroes(team: Iterable<PlacedHero>) {
    const heroes = new Map(Array.from(team, (hero) => [hero.pos, hero]));
    const { place1, place2, place3, place4, place5 } = this.ui;
    for (const [i, place] of [place1, place2, place3, place4, place5].entries()) {
      place.show(heroes.get(i + 1));
    }
  }
}
