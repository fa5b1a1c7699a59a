import { HeroArtifactUpgradeLO } from '#config/table/gear';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BagModule } from '#module/bag/BagModule';
import { HeroArtifactEventType, HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { reformNeeds } from '#module/magical/reformNeeds';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import { nextToyTransform } from '#rules/growth/toys';
import { BaseModule } from '#runtime/BaseModule';
import { OpensWith } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';

const { GuildTransformEntrance, ToyTransform } = NoticeType;

/** Switches the red dot for toys that can be improved in the laboratory. */
@OpensWith(Feature.HeroArtifactUpSection)
export class ToyTransformModule extends BaseModule {
  static get Ins(): ToyTransformModule {
    return single(ToyTransformModule);
  }

  override onEnterGame(): void {
    NoticeMgr.Ins.setChildType(GuildTransformEntrance, ToyTransform);
    NoticeMgr.Ins.registerCB(ToyTransform, this.canTransform, this, Feature.HeroArtifactUpSection);
    this.hear(HeroArtifactModule.Ins, HeroArtifactEventType.ArtifactListUpdate, this.updateDot);
    for (const [, code] of readJson(HeroArtifactUpgradeLO.get(1)?.costs)) {
      this.hear(BagModule.Ins.counts, code, this.updateDot);
    }
  }

  private updateDot(): void {
    NoticeMgr.Ins.updateNotice(ToyTransform);
  }

  /** Whether a toy can be improved now. Only guild members have access to the laboratory. */
  private canTransform(): boolean {
    if (!reformNeeds.isInGuild()) return false;
    return [...HeroArtifactModule.Ins.artifactList].some(({ code, level }) => {
      const next = nextToyTransform(code, level);
      return next !== undefined && EntityDataLoader.Ins.checkEnough(readJson(next.costs));
    });
  }
}
