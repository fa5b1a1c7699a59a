import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { BaseItemType } from '#core/constant/ClientEnum';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { cellOf } from './cellOf';
import type { PieceKeeper } from './ownedPieces';
import { RowDataLoader } from './RowDataLoader';
import { showLack } from './StackDataLoader';

/** Stars that take the place of the first ones of a cell. */
export enum Star {
  Blue = 'lan',
  Gold = 'huang',
}

const pictures = { [Star.Blue]: 'star/common_img_dxxlan', [Star.Gold]: 'star/common_img_xxlan' };

/** Speaks for things that are owned one by one: a bare code, or one piece with its record. */
export abstract class PieceDataLoader<Piece> extends RowDataLoader {
  /** Nothing for a bare code. */
  originData: Piece | undefined;

  protected abstract get keeper(): PieceKeeper<Piece>;
  /** Where the large cell has its picture and its stars. */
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

/** A row of stars, the first of which are special ones. */
export function starsOf(starLevel: number, special: number, star: Star): BaseItemRenderData['starInfo'] {
  const name = `ui_jueseshengxing_${star}`;
  return {
    starLevel,
    gap: GeneralConfig.getHeroStarGapForBaseItem(starLevel),
    customStarImg: Array(special).fill(ResPathUtils.getCommonTexturePath(pictures[star])),
    customStarEffect: Array(special).fill(`resources/spine/newui/${name}/${name}`),
  };
}
