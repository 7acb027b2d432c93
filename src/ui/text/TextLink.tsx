import Typography, { type TypographyProps } from "@mui/material/Typography";
import { Link } from "react-router";
import { sxList } from "../theme/sxList";

type Props = Omit<TypographyProps<"a">, "component"> & {
  /** An address inside the application; without one the link is a plain anchor to `href`. */
  to?: string;
};

export function TextLink({ href = "", to = "", sx, ...textProps }: Props) {
  const look = { color: "primary", sx: sxList({ fontWeight: 500 }, sx) } as const;
  return to ? (
    <Typography component={Link} to={to} {...look} {...textProps} />
  ) : (
    <Typography component="a" href={href} {...look} {...textProps} />
  );
}
