import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { BaseItemType } from '#core/constant/ClientEnum';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { cellOf } from './cellOf';
import type { PieceKeeper } from './ownedPieces';
import { RowDataLoader } from './RowDataLoader';
import { showLack } from './StackDataLoader';

/** Colours of special stars, which replace the first stars in a cell. */
export enum Star {
  Blue = 'lan',
  Gold = 'huang',
}

const pictures = { [Star.Blue]: 'star/common_img_dxxlan', [Star.Gold]: 'star/common_img_xxlan' };

/** Display data of things that have individual records, such as heroes: of one owned piece, or of a bare code. */
export abstract class PieceDataLoader<Piece> extends RowDataLoader {
  /** Record of the owned piece; undefined for a bare code. */
  originData: Piece | undefined;

  protected abstract get keeper(): PieceKeeper<Piece>;
  /** Position of the icon in the large cell. */
  protected abstract readonly largeIconPos: { readonly x: number; readonly y: number };

  override init(entity: EntityRecord): void {
    super.init(entity);
    this.originData = (entity.originData as Piece | undefined) ?? this.findPiece();
  }

  override get isOverlay(): boolean {
    return false;
  }

  get hasNum(): number {
    return this.keeper.count(this.code);
  }

  override showGetWay(): void {
    showLack(this);
  }

  getItemRenderData(itemType: number): BaseItemRenderData {
    const data = cellOf(this, itemType);
    data.name = this.name;
    if (itemType === BaseItemType.Plus) {
      data.iconPos = this.largeIconPos;
      data.levelPos = { x: 77, y: 77 };
      data.starPos = { x: -65, y: -54 };
    }
    if (!this.originData && this.num > 0) data.num = this.num;
    return data;
  }

  protected findPiece(): Piece | undefined {
    return this.uuid ? this.keeper.find(String(this.uuid)) : undefined;
  }
}

/** A row of stars, the first `special` of which have the colour `star`. */
export function starsOf(starLevel: number, special: number, star: Star): BaseItemRenderData['starInfo'] {
  const name = `ui_jueseshengxing_${star}`;
  return {
    starLevel,
    gap: GeneralConfig.getHeroStarGapForBaseItem(starLevel),
    customStarImg: Array(special).fill(ResPathUtils.getCommonTexturePath(pictures[star])),
    customStarEffect: Array(special).fill(`resources/spine/newui/${name}/${name}`),
  };
}
