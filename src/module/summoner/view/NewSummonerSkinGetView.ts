import { NewLookView } from '#module/common/view/NewLookView';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';

/** The summoner presents his new look. */
export class NewSummonerSkinGetView extends NewLookView<{ skinCode: number }> {
  override skinName = 'summoner/prefabs/newSummonerSkinGetView';
  protected readonly type = EEntityType_Common_Enum.EEntityTypeSummonerDerma;

  protected override codeOf({ skinCode }: { skinCode: number }): number {
    return skinCode;
  }
}
