/** A place or a size in design units: x to the right, y up. */
export interface Point {
  x: number;
  y: number;
}

/** Four numbers. As the place of a tapped cell: world x, world y of its anchor point, width, height. */
export interface Vec4 extends Point {
  z: number;
  w: number;
}

/** A rectangle with its corner at the lower left. */
export class Rect {
  constructor(
    public x = 0,
    public y = 0,
    public width = 0,
    public height = 0,
  ) {}

  contains(point: Point): boolean {
    return (
      point.x >= this.x &&
      point.y >= this.y &&
      point.x <= this.x + this.width &&
      point.y <= this.y + this.height
    );
  }

  meets(other: Rect): boolean {
    return (
      this.x < other.x + other.width &&
      other.x < this.x + this.width &&
      this.y < other.y + other.height &&
      other.y < this.y + this.height
    );
  }
}
