import { Spans } from './Spans';

interface Shelf {
  readonly y: number;
  readonly height: number;
  readonly spans: Spans;
}

/** A rectangle on a page. */
export interface Slot {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Heights are rounded up to a multiple of this, so that similar sizes share a shelf. */
const HEIGHT_STEP = 4;

/** Allocates rectangles on a square page. The page is divided into shelves, each for items of one height. */
export class PageSpace {
  private readonly heights: Spans;
  private readonly shelves: Shelf[] = [];

  constructor(private readonly size: number) {
    this.heights = new Spans(size);
  }

  take(width: number, height: number): Slot | undefined {
    const room = Math.min(Math.ceil(height / HEIGHT_STEP) * HEIGHT_STEP, this.size);
    return (
      this.onShelf(width, room, room) ?? this.onNewShelf(width, room) ?? this.onShelf(width, room, room * 1.5)
    );
  }

  giveBack(slot: Slot): void {
    const place = this.shelves.findIndex((shelf) => shelf.y === slot.y);
    const shelf = this.shelves[place];
    shelf.spans.giveBack(slot.x, slot.width);
    if (!shelf.spans.isUnused) return;
    // The room of an empty shelf can be used again for another height.
    this.shelves.splice(place, 1);
    this.heights.giveBack(shelf.y, shelf.height);
  }

  private onShelf(width: number, minHeight: number, maxHeight: number): Slot | undefined {
    for (const { y, height, spans } of this.shelves) {
      if (height < minHeight || height > maxHeight) continue;
      const x = spans.take(width);
      if (x >= 0) return { x, y, width, height };
    }
    return undefined;
  }

  private onNewShelf(width: number, height: number): Slot | undefined {
    if (width > this.size) return undefined;
    const y = this.heights.take(height);
    if (y < 0) return undefined;
    const spans = new Spans(this.size);
    this.shelves.push({ y, height, spans });
    return { x: spans.take(width), y, width, height };
  }
}
