import { act, renderHook, screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { button } from "~test/buttons";
import { renderInApp } from "~test/render";
import { StepContent } from "./StepContent";
import { StepperActions } from "./StepperActions";
import { type StepDescriptor, StepperProvider, useStepper } from "./StepperProvider";

function startWizard(overrides: Record<number, StepDescriptor> = {}) {
  const log: string[] = [];
  const steps = [0, 1, 2, 3].map((index) => ({
    onStepEnter: () => log.push(`enter ${index}`),
    onStepLeave: () => log.push(`leave ${index}`),
    ...overrides[index],
  }));
  const { result } = renderHook(useStepper, {
    reactStrictMode: true,
    wrapper: ({ children }) => (
      <StepperProvider steps={steps} onStepChange={(index) => log.push(`change ${index}`)} onComplete={() => log.push("complete")}>
        {children}
      </StepperProvider>
    ),
  });
  return { result, log };
}

it("goes back the way it came and tells each step", () => {
  const { result, log } = startWizard();
  for (const target of [0, -1, 4, 3]) act(() => result.current.actions.goTo(target));
  act(() => result.current.actions.next());
  expect(result.current.visitedSteps).toEqual([0, 3]);
  act(() => result.current.actions.prev());
  expect(result.current).toMatchObject({ visitedSteps: [0], canGoBack: false });
  expect(log.join(", ")).toBe("enter 0, leave 0, change 3, enter 3, complete, leave 3, change 0, enter 0");
});

it("stays on a step that forbids leaving, until it is reset", () => {
  const { result, log } = startWizard({ 1: { canNavigateNext: false, canNavigatePrev: false } });
  for (const action of ["next", "next", "prev", "reset"] as const) act(() => result.current.actions[action]());
  expect(log.join(", ")).toBe("enter 0, leave 0, change 1, enter 1, change 0, enter 0");
});

it("submits the form on the last step only", async () => {
  const submit = vi.fn((event) => event.preventDefault());
  const confirmCallback = vi.fn();
  const steps = [
    { title: "Who", content: <input aria-label="Email" />, actions: <StepperActions confirmCallback={confirmCallback} /> },
    { title: "Review", actions: <StepperActions confirmText="Send" confirmCallback={confirmCallback} /> },
  ];
  const { user } = renderInApp(
    <form onSubmit={submit}>
      <StepperProvider steps={steps}>
        <StepContent />
      </StepperProvider>
    </form>,
  );
  expect(screen.queryByText("Back")).toBeNull();

  await user.type(screen.getByLabelText("Email"), "ada@example.com{Enter}");
  await user.click(button("Continue"));
  expect(screen.getByRole("group", { name: "Review" })).toHaveFocus();
  expect(submit).not.toHaveBeenCalled();

  await user.click(button("Send"));
  expect(submit).toHaveBeenCalledOnce();
  expect(confirmCallback).toHaveBeenCalledOnce();
});
