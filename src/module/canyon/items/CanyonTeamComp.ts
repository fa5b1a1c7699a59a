import { HeroFormationChangePosItemComp } from '#component/hero/HeroFormationChangePosItemComp';
import { HeroFormationViewHeroFormationItemComponent as Slot } from '#component/hero/HeroFormationViewHeroFormationItemComponent';
import { Node } from '#engine/scene/Node';

/** The ten places of the canyon's team: five heroes fight, and five are in reserve. */
export class CanyonTeamComp extends HeroFormationChangePosItemComp {
  private readonly reserve = this.parts({
    pos6: Slot,
    pos7: Slot,
    pos8: Slot,
    pos9: Slot,
    pos10: Slot,
    target6: Node,
    target7: Node,
    target8: Node,
    target9: Node,
    target10: Node,
  });

  protected override get slots(): Slot[] {
    const { pos6, pos7, pos8, pos9, pos10 } = this.reserve;
    return [...super.slots, pos6, pos7, pos8, pos9, pos10];
  }

  protected override get targets(): Node[] {
    const { target6, target7, target8, target9, target10 } = this.reserve;
    return [...super.targets, target6, target7, target8, target9, target10];
  }
}
