/** Pieces of SVG that the drawings are made of. Every drawing is a document of its own, so short ids will do. */

/** A gradient from top to bottom. */
export function fade(id: string, from: string, to: string, middle?: string): string {
  const stop = (offset: number, color: string) => `<stop offset="${offset}" stop-color="${color}"/>`;
  return `<linearGradient id="${id}" x2="0" y2="1">${stop(0, from)}${middle ? stop(0.5, middle) : ''}${stop(1, to)}</linearGradient>`;
}

/** Light that fades from the middle outwards. */
export function glow(id: string, color: string, strength: number): string {
  const stops = [1, 0.62, 0.28, 0.08, 0].map(
    (part, i) => `<stop offset="${i / 4}" stop-color="${color}" stop-opacity="${strength * part}"/>`,
  );
  return `<radialGradient id="${id}">${stops.join('')}</radialGradient>`;
}

/** Attributes of a paint, which is either a colour or a list of attributes. */
const paintAttributes = (paint: string) => (paint.includes('=') ? paint : `fill="${paint}"`);

export function box(
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
  paint: string,
): string {
  return `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" ${paintAttributes(paint)}/>`;
}

export function disc(x: number, y: number, radius: number, paint: string): string {
  return `<circle cx="${x}" cy="${y}" r="${radius}" ${paintAttributes(paint)}/>`;
}

export function oval(x: number, y: number, rx: number, ry: number, paint: string): string {
  return `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" ${paintAttributes(paint)}/>`;
}

export function path(d: string, paint: string): string {
  return `<path d="${d}" ${paintAttributes(paint)}/>`;
}

/** Paint for a round-ended line. */
export function line(color: string, width: number, more = ''): string {
  return `fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}`;
}

/** A document of the size given in design units, drawn at the resolution wanted. */
export function svg(width: number, height: number, body: string, resolution = 1): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width * resolution}" height="${height * resolution}" viewBox="0 0 ${width} ${height}">${body}</svg>`;
}
