/** How much each part of a colour weighs for the eye. */
const [RED, GREEN, BLUE] = [0.213, 0.715, 0.072];
/** What a quarter turn takes of red, green and blue for the new green. */
const [FROM_RED, FROM_GREEN, FROM_BLUE] = [143, 140, -283].map((thousandths) => thousandths / 1000);

/** Turns the hue of every colour in a drawing, and leaves each as light as it is: no fish glows. */
export function turnHue(body: string, degrees: number): string {
  const [cos, sin] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)];
  const rows = [
    [
      RED + cos * (1 - RED) - sin * RED,
      GREEN - cos * GREEN - sin * GREEN,
      BLUE - cos * BLUE + sin * (1 - BLUE),
    ],
    [
      RED - cos * RED + sin * FROM_RED,
      GREEN + cos * (1 - GREEN) + sin * FROM_GREEN,
      BLUE - cos * BLUE + sin * FROM_BLUE,
    ],
    [
      RED - cos * RED - sin * (1 - RED),
      GREEN - cos * GREEN + sin * GREEN,
      BLUE + cos * (1 - BLUE) + sin * BLUE,
    ],
  ];
  return body.replace(/#([0-9a-f]{6}|[0-9a-f]{3})\b/gi, (_, digits: string) => {
    const full = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
    const parts = [0, 2, 4].map((at) => Number.parseInt(full.slice(at, at + 2), 16));
    const turned = rows.map((row) => row.reduce((sum, weight, i) => sum + weight * parts[i], 0));
    return `#${turned.map(toHex).join('')}`;
  });
}

const toHex = (part: number) =>
  Math.round(Math.min(255, Math.max(0, part)))
    .toString(16)
    .padStart(2, '0');
