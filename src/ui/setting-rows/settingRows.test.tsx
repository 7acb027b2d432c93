/*
 * Exercises the setting rows and the toggle cards through the rendered application. The first part
 * clicks links and reads the resulting path or the markers; the later part submits forms and looks
 * at the values handed over. Between them stand the cases where a control and the row's link
 * compete for one click.
 */
import { createEvent, fireEvent, screen } from "@testing-library/react";
import { useFormContext } from "react-hook-form";
import { useLocation } from "react-router";
import { describe, expect, it, vi } from "vitest";
import { currentPath, renderInApp } from "~test/render";
import { FormV2 } from "../form/FormV2";
import { LegacySwitch } from "../older/fields/LegacySwitch";
import { LegacyForm } from "../older/form/LegacyForm";
import { SettingLink } from "./SettingLink";
import { SettingLinkWithIcon } from "./SettingLinkWithIcon";
import { SwitchCard } from "./SwitchCard";
import { ToggleCard } from "./ToggleCard";

// Both components must pass the same cases, so a difference between them shows up under the
// component's name.
describe.each([
  { name: "SettingLink", Setting: SettingLink },
  { name: "SettingLinkWithIcon", Setting: SettingLinkWithIcon },
])("$name", ({ Setting }) => {
  it.each([
    { props: {}, path: "/wifi" },
    { props: { isCard: true }, path: "/wifi" },
    { props: { disabled: true }, path: "/" },
    { props: { disabled: true, isCard: true }, path: "/" },
    { props: { disallowNavigation: true }, path: "/" },
  ])("with $props a click leads to $path", async ({ props, path }) => {
    // The click is sent to the text itself, whatever lies on top of it. In the
    // `disallowNavigation` case it is thus the click handler that holds the link back, not the
    // covering layer.
    const { user } = renderInApp(<Setting title="Wi-Fi" linkTo="/wifi" {...props} />);
    await user.click(screen.getByText("Wi-Fi"));
    expect(currentPath()).toBe(path);
  });

  it.each([
    { props: {}, markers: ["About", "Offline"] },
    { props: { hasDisableStyling: false }, markers: ["About"] },
    { props: { showIconOnDisabled: false, isCard: true }, markers: ["About"] },
  ])("disabled with $props it shows $markers", ({ props, markers }) => {
    renderInApp(<Setting title="Wi-Fi" tooltip="About" disabled disabledTooltip="Offline" {...props} />);
    // The comparison covers the order as well: the tooltip's marker comes before the one for the
    // disabled state.
    expect(screen.getAllByRole("img").map((marker) => marker.getAttribute("aria-label"))).toEqual(markers);
  });
});

// The test DOM, unlike a browser, follows a link even when a control in it took the click; so the path can't be asked here.
it("keeps a row's link from cancelling the click on its switch", () => {
  renderInApp(<SettingLink title="Wi-Fi" linkTo="/wifi" contentRight={<LegacySwitch />} />);
  // The event is built by hand so that it can still be asked, after its dispatch, whether anything
  // cancelled it.
  const click = createEvent.click(screen.getByRole("switch"));
  fireEvent(screen.getByRole("switch"), click);
  expect(click.defaultPrevented).toBe(false);
});

/**
 * An `output` element has the role "status" by itself, which is how the test below finds it.
 */
function Origin() {
  return <output>{useLocation().state?.from}</output>;
}

it.each([{ isCard: false }, { isCard: true }])("hands a link's state to the next screen (card: $isCard)", async ({ isCard }) => {
  const { user } = renderInApp(
    <>
      <SettingLink title="Wi-Fi" isCard={isCard} linkTo={{ pathname: "/wifi", state: { from: "settings" } }} />
      <Origin />
    </>,
  );
  await user.click(screen.getByText("Wi-Fi"));
  expect(screen.getByRole("status")).toHaveTextContent("settings");
});

it("keeps the keyboard from the controls of a row that disallows navigation", async () => {
  const onChange = vi.fn();
  const { user } = renderInApp(<SettingLink title="Wi-Fi" disallowNavigation contentRight={<LegacySwitch onChange={onChange} />} />);
  await user.tab();
  expect(screen.getByRole("switch")).toHaveFocus();
  // Space on a focused switch makes a click without a pointer, so the layer over the row cannot
  // stop it. The switch may have the focus, but its change must not be reported.
  await user.keyboard(" ");
  expect(onChange).not.toHaveBeenCalled();
});

it("submits toggle cards under their names", async () => {
  const onSubmit = vi.fn();
  const { user } = renderInApp(
    <LegacyForm onSubmit={onSubmit}>
      <ToggleCard title="Everywhere" />
      <ToggleCard title="Alerts" name="alerts" defaultChecked />
      <button type="submit">Save</button>
    </LegacyForm>,
  );
  await user.click(screen.getByLabelText("Everywhere"));
  await user.click(screen.getByText("Save"));
  // The first card has no name and is submitted under the fallback. The second was never touched,
  // so its true comes from `defaultChecked`.
  expect(onSubmit).toHaveBeenCalledWith({ applyToAllLocations: true, alerts: true });
  // The first card got no `checked`, so the row's attribute shows that its own copy followed the
  // click.
  expect(screen.getByText("Everywhere").closest("[data-checked]")).toHaveAttribute("data-checked", "true");
});

function Reset() {
  const { reset } = useFormContext();
  // As a plain button it resets without submitting the form.
  return <input type="button" value="Reset" onClick={() => reset({ roaming: true })} />;
}

it("writes a switch card into its form and follows a reset", async () => {
  const onSuccess = vi.fn();
  const { user } = renderInApp(
    <FormV2 onSuccess={onSuccess}>
      <SwitchCard name="roaming" title="Roaming" defaultChecked />
      <Reset />
      <button type="submit">Save</button>
    </FormV2>,
  );
  // The switch starts on, so one click turns it off and false is submitted. The reset then sets
  // true from outside, and the switch has to follow without a click.
  await user.click(screen.getByLabelText("Roaming"));
  await user.click(screen.getByText("Save"));
  expect(onSuccess.mock.lastCall?.[0]).toEqual({ roaming: false });
  await user.click(screen.getByText("Reset"));
  expect(screen.getByLabelText("Roaming")).toBeChecked();
});
