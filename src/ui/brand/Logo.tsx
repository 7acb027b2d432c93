/*
 * Draws the brand's mark and word as inline SVG, beside or above each other, from one shared mark.
 */
import { colors } from "../theme/ThemeTokens";

const mark = (
  <>
    <rect width="32" height="32" rx="7" fill={colors.brand.primary} />
    <path d="m8 9 8 15 8-15" fill="none" stroke="#fff" strokeWidth="4" strokeLinecap="round" strokeLinejoin="round" />
  </>
);

/** The word takes the colour of the text around it. */
export function Logo({ width = 128 }: { width?: number }) {
  // The height follows the 128 by 32 view box: a width of 64 gives 16. `textLength` holds the word
  // at 86 units in a fallback font too.
  return (
    <svg role="img" aria-label="Velmora" viewBox="0 0 128 32" width={width} height={width / 4} style={{ display: "block", flexShrink: 0 }}>
      {mark}
      <text x="41" y="24" textLength="86" fill="currentColor" fontFamily="Roboto, sans-serif" fontSize="23" fontWeight="500">
        Velmora
      </text>
    </svg>
  );
}

/** The mark above the word. */
export function StackedLogo() {
  // Scaled by 1.75 the mark is 56 wide, and 36 on either side centres it in 128.
  return (
    <svg role="img" aria-label="Velmora" viewBox="0 0 128 96" width={128} height={96}>
      <g transform="translate(36) scale(1.75)">{mark}</g>
      <text x="64" y="91" textAnchor="middle" fill="currentColor" fontFamily="Roboto, sans-serif" fontSize="28" fontWeight="500">
        Velmora
      </text>
    </svg>
  );
}
