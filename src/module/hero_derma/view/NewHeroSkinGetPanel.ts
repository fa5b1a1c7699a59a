import { NewLookView } from '#module/common/view/NewLookView';
import { EntityType } from '#proxy/proto/CommonProto';

export interface NewHeroSkinData {
  heroCode: number;
  /** The skin's. */
  avatarCode: number;
}

/** A hero presents his new skin. */
export class NewHeroSkinGetPanel extends NewLookView<NewHeroSkinData> {
  override skinName = 'heroDerma/prefabs/newHeroSkinGetPanel';
  protected readonly type = EntityType.EEntityTypeDerma;

  protected override codeOf({ avatarCode }: NewHeroSkinData): number {
    return avatarCode;
  }
}
