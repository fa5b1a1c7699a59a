import { NewLookView } from '#module/common/view/NewLookView';
import { EntityType } from '#proxy/proto/CommonProto';

/** Presents the summoner in a new skin. */
export class NewSummonerSkinGetView extends NewLookView<{ skinCode: number }> {
  override skinName = 'summoner/prefabs/newSummonerSkinGetView';
  protected readonly type = EntityType.EEntityTypeSummonerDerma;

  protected override codeOf({ skinCode }: { skinCode: number }): number {
    return skinCode;
  }
}
