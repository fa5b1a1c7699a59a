import { NewLookView } from '#module/common/view/NewLookView';
import { EntityType } from '#proxy/proto/CommonProto';

export interface NewHeroSkinData {
  heroCode: number;
  /** Code of the skin, which is also that of its avatar. */
  avatarCode: number;
}

/** Presents a new skin on its hero. */
export class NewHeroSkinGetPanel extends NewLookView<NewHeroSkinData> {
  override skinName = 'heroDerma/prefabs/newHeroSkinGetPanel';
  protected readonly type = EntityType.EEntityTypeDerma;

  protected override codeOf({ avatarCode }: NewHeroSkinData): number {
    return avatarCode;
  }
}
