#pragma once
// A thing on the stage: it has a place, a look and children. Everything visible derives from it.
//
// A node lies in its parent with its anchor on its position. Children's (0, 0) is the node's lower
// left corner, or its anchor for widgets and where setChildrenFromAnchor() says so. Sizes are
// unscaled. Callbacks, timers and actions run only while the node is on the stage.

#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/base/Types.h"

namespace eng {

class Action;
class Canvas;

// How a node's ancestors let it look: where it is, and what tints it.
struct Look {
  Transform transform;
  Color color;
  float opacity = 1;
};

class Node : public Object {
public:
  Node();
  ~Node() override;

  // --- Place
  void setPosition(Point position);
  Point position() const { return m_position; }
  void setPosition(float x, float y) { setPosition(Point{x, y}); }
  virtual void setAnchor(Point anchor);
  virtual Point anchor() const { return m_anchor; }
  virtual void setSize(Size size);
  Size size() const { return m_size; }
  void setScale(float scale);
  void setScaleX(float scale);
  void setScaleY(float scale);
  float scale() const { return m_scaleX; }
  float scaleX() const { return m_scaleX; }
  float scaleY() const { return m_scaleY; }
  void setRotation(float degrees);
  float rotation() const { return m_rotation; }
  // Narrows what is drawn, as a turning card does; the node's own scale stays. 1 resets it.
  void setTurn(float widthFactor);
  // Centres the node in the visible area and scales it until it covers that.
  void coverVisibleArea();

  // --- Look
  void setVisible(bool visible) { m_visible = visible; }
  bool isVisible() const { return m_visible; }
  virtual void setOpacity(uint8_t opacity) { m_opacity = opacity; }
  uint8_t opacity() const { return m_opacity; }
  virtual void setColor(Color color) { m_color = color; }
  virtual Color color() const { return m_color; }
  // Draws the node itself, not its children, without colours.
  virtual void setGrey(bool grey) { m_grey = grey; }
  bool isGrey() const { return m_grey; }

  // --- Names
  void setName(std::string name) { m_name = std::move(name); }
  const std::string& name() const { return m_name; }
  void setTag(int tag) { m_tag = tag; }
  int tag() const { return m_tag; }

  // --- Children, drawn by z, then in the order of adding
  // A child that already has a parent stays there.
  virtual void add(Node* child, int z = 0, int tag = -1);
  // Without clean-up the child keeps its timers and actions for the next time it enters.
  virtual void remove(Node* child, bool cleanUp = true);
  virtual void removeAll(bool cleanUp = true);
  void removeFromParent(bool cleanUp = true);
  void setZ(int z);
  int z() const { return m_z; }
  // Grows with every node that is added anywhere.
  uint32_t arrival() const { return m_order; }
  Node* parent() const { return m_parent; }
  virtual Node* childByTag(int tag) const;
  // In drawing order.
  const std::vector<Ref<Node>>& children() const;
  size_t childCount() const { return m_children.size(); }
  void setChildrenFromAnchor(bool on);

  // --- Places in the world (the design area) and in the node's own coordinates
  Point toWorld(Point local) const;
  Point toLocal(Point world) const;
  Transform toParentTransform() const;
  Transform worldTransform() const;
  // The node's rectangle in its own coordinates, and the box around it in the world.
  virtual Rect localRect() const;
  Rect worldRect() const { return worldTransform().apply(localRect()); }

  // --- Time: see Scheduler
  // Calls update() every frame.
  void scheduleUpdate();
  void unscheduleUpdate();
  void schedule(float seconds, OwnedHandler<float> handler);
  void scheduleOnce(float seconds, OwnedHandler<float> handler);
  void unschedule(const Handler<float>& handler);
  void unscheduleAll();
  // Rests and wakes the node's own callbacks, timers and actions, not those of its children.
  virtual void pause();
  void resume();

  // --- Actions: see actions/Action.h
  Action* run(Action* action);
  void stopAllActions();
  size_t actionCount() const;

  // --- Steps. An override calls its base, which handles the children.
  bool onStage() const { return m_onStage; }
  bool isPaused() const { return m_paused; }
  virtual void onEnter();
  virtual void onEntered();
  virtual void onLeave();
  virtual void onCleanUp();
  virtual void update(float /*seconds*/) {}

  // Draws the node with its children.
  virtual void visit(Canvas& canvas, const Look& parent);

protected:
  // Draws the node alone, in its own coordinates: localRect() is where its picture belongs.
  virtual void draw(Canvas& /*canvas*/, const Look& /*look*/) {}
  // Called after a child came, went or changed its z.
  virtual void childrenChanged() {}

  Look lookBelow(const Look& parent) const;
  void drawChildren(Canvas& canvas, const Look& look, int fromZ, int belowZ);

private:
  void detach(Node* child, bool cleanUp);
  void drop(const Node* child);
  void sortChildren() const;
  void placeChanged() { m_transformKnown = false; }
  void restOrWake();
  // Calls a step of every child that is there now; steps may add and remove children.
  template <class Step>
  void forEachChild(Step step);

  // What is drawn again every frame comes first, close together.
  mutable Transform m_transform;
  mutable bool m_transformKnown = false;
  mutable bool m_sorted = true;
  bool m_visible = true;
  bool m_grey = false;
  uint8_t m_opacity = 255;
  Color m_color;
  int m_z = 0;
  uint32_t m_order = 0;  // of adding, among siblings of the same z
  mutable std::vector<Ref<Node>> m_children;

  Node* m_parent = nullptr;
  // Where it stands in the parent's list, or behind that: it moves up when others leave.
  size_t m_place = 0;
  Point m_position;
  Point m_anchor;
  Size m_size;
  float m_scaleX = 1;
  float m_scaleY = 1;
  float m_rotation = 0;
  float m_turn = 1;
  bool m_onStage = false;
  bool m_entered = false;
  bool m_leavingParent = false;
  bool m_paused = false;
  bool m_hasCallbacks = false;  // ever, so that most nodes never ask the scheduler
  bool m_hasActions = false;
  bool m_childrenFromAnchor = false;
  int m_tag = -1;
  std::string m_name;
};

}  // namespace eng
