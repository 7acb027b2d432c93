import { useForkRef } from "@mui/material/utils";
import type { ButtonHTMLAttributes, Ref } from "react";
import { Link, type To } from "react-router";

/** A route, alone or with the navigation state that the next screen reads. */
export type LinkTarget = string | (Exclude<To, string> & { state?: unknown });

export const linkProps = (target: LinkTarget) => ({ to: target, state: typeof target === "string" ? undefined : target.state });

export type ButtonOrLinkProps = Omit<ButtonHTMLAttributes<HTMLElement>, "color"> & {
  linkTo?: LinkTarget;
  ref?: Ref<HTMLElement>;
};

export function ButtonOrLink({ linkTo, type, disabled, onClick, ref, ...props }: ButtonOrLinkProps) {
  const elementRef = useForkRef(ref);
  if (!linkTo) return <button ref={elementRef} type={type ?? "button"} disabled={disabled} onClick={onClick} {...props} />;
  // A link has no disabled state of its own; without its address neither the pointer nor the keyboard can follow it.
  if (disabled) return <a ref={elementRef} role="link" aria-disabled {...props} />;
  return <Link ref={elementRef} {...linkProps(linkTo)} type={type} onClick={onClick} {...props} />;
}
