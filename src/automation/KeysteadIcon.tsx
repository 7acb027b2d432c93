import SvgIcon, { type SvgIconProps } from "@mui/material/SvgIcon";

/** The automation brand's glyph: a keyhole in a house. */
export function KeysteadIcon(props: SvgIconProps) {
  return (
    <SvgIcon data-testid="KeysteadIcon" viewBox="0 0 20 20" fontSize="small" {...props}>
      <path fillRule="evenodd" d="M10 1.5 18 8v10H2V8l8-6.5Zm0 6a2.25 2.25 0 0 0-1 4.27L8.5 15h3l-.5-3.23a2.25 2.25 0 0 0-1-4.27Z" />
    </SvgIcon>
  );
}
